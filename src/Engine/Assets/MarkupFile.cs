using System.Xml;
using System.Xml.Linq;

namespace Hexbond.Engine.Assets;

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

/// <summary>A fault in an authored file, with the line that it stands in.</summary>
public sealed class MarkupException(XObject where, string fault, Exception? inner = null)
    : Exception($"line {((IXmlLineInfo)where).LineNumber}: {fault}", inner);
