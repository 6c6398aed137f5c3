using Hexbond.Engine;
using Hexbond.Gallery.Shell;

var host = new EngineHost(new EngineOptions());
GalleryPage.OpenFrame(host);
