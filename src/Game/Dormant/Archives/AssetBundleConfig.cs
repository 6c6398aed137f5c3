using System.Xml.Serialization;

namespace Hexbond.Game.Dormant.Archives;

/// <summary>Which archive holds each asset, and which other archives it needs.</summary>
public sealed class AssetBundleConfig
{
    [XmlElement("abList")]
    public List<ABBase> AbList { get; set; } = [];
}

/// <summary>One asset in an archive.</summary>
public sealed class ABBase
{
    [XmlAttribute("path")]
    public string? Path { get; set; }

    [XmlAttribute("crc")]
    public uint Crc { get; set; }

    [XmlAttribute("abName")]
    public string? AbName { get; set; }

    [XmlAttribute("assetName")]
    public string? AssetName { get; set; }

    /// <summary>The archives that it depends on.</summary>
    [XmlElement("dependceFileNameList")]
    public List<string> DependceFileNameList { get; set; } = [];
}

/// <summary>The digests of all archives.</summary>
public sealed class ABMD5Base
{
    [XmlElement]
    public List<ABMD5> ABMD5List { get; set; } = [];
}

/// <summary>The digest and size of one archive.</summary>
public sealed record ABMD5
{
    [XmlAttribute]
    public string? Name { get; set; }

    [XmlAttribute]
    public string? Md5 { get; set; }

    [XmlAttribute]
    public float Size { get; set; }
}
