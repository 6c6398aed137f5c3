using System.Xml;
using System.Xml.Linq;
using Hexbond.Engine.Assets;

namespace Hexbond.Engine.Markup;

/// <summary>Reads an authored XML file; a fault in it names the line.</summary>
internal static class MarkupFile
{
    public static XElement Read(AssetFile file)
    {
        try
        {
            return XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException exception)
        {
            throw new AssetException(file.Path, exception.Message, exception);
        }
    }
}
