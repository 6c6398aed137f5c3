using System.Xml.Linq;
using Hexbond.Engine.Markup;

namespace Hexbond.Engine.Templates;

/// <summary>Lets the asset library read templates from files.</summary>
internal sealed class TemplateShelf
{
    private const string StylePath = "Art/UI/Styles";

    private readonly EngineHost _host;

    public TemplateShelf(EngineHost host)
    {
        _host = host;
        host.Assets.AddKind(file => new Styles(MarkupFile.Read(file)), ".xml");
        host.Assets.AddKind(file => new TemplateReader(host, file.Path, LoadStyles()).Read(MarkupFile.Read(file)), ".xml");
    }

    private Styles LoadStyles() => _host.Assets.Load<Styles>(StylePath) ?? new Styles(new XElement("styles"));
}
