using System.Xml;
using System.Xml.Linq;

namespace Hexbond.Engine.Markup;

/// <summary>A fault in an authored file, with the line that it stands in.</summary>
public sealed class MarkupException(XObject where, string fault, Exception? inner = null)
    : Exception($"line {((IXmlLineInfo)where).LineNumber}: {fault}", inner);
