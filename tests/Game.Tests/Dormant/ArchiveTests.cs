using System.Xml.Linq;
using Hexbond.Game.Dormant.Archives;
using Hexbond.Game.Tests.Diagnostics;

namespace Hexbond.Game.Tests.Dormant;

public sealed class ArchiveTests : IDisposable
{
    private static readonly AssetBundleConfig Archives = new()
    {
        AbList =
        [
            new()
            {
                Path = "a/英雄", Crc = uint.MaxValue, AbName = "a", AssetName = "x", DependceFileNameList = ["b", "c"],
            },
        ],
    };

    private static readonly ABMD5Base Digests = new()
    {
        ABMD5List = [new() { Name = "a", Md5 = "0f", Size = 1.5f }, new() { Name = "b", Md5 = "f0", Size = 2 }],
    };

    private readonly DebugRig _rig = new();

    private string Stored => _rig.Profile.File("stored");
    private XMLSerialization Xml => new(_rig.Host.Log);
    private BinarySerialization Binary => new(_rig.Host.Log);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheArchiveListRoundTrips() => RoundTrip(
        Archives,
        """<abList path="a/英雄" crc="4294967295" abName="a" assetName="x">"""
        + "<dependceFileNameList>b</dependceFileNameList><dependceFileNameList>c</dependceFileNameList></abList>");

    [Fact]
    public void TheDigestListRoundTrips() => RoundTrip(
        Digests, """<ABMD5List Name="a" Md5="0f" Size="1.5" /><ABMD5List Name="b" Md5="f0" Size="2" />""");

    [Fact]
    public void CutOrForeignXmlIsRefused()
    {
        Xml.Serialize(Stored, Digests);
        var text = File.ReadAllText(Stored);

        Assert.Null(Xml.Deserialize<AssetBundleConfig>(text));
        Assert.Throws<InvalidOperationException>(() => Xml.Deserialize<ABMD5Base>(text[..^20]));
        Assert.Null(Xml.DeserializeByPath(Stored, typeof(AssetBundleConfig)));
        Assert.StartsWith($"Error: 此xml无法转成二进制: {Stored},", Assert.Single(_rig.Complaints));
    }

    [Fact]
    public void CutOrForeignBinaryDataIsRefused()
    {
        Check(Digests);
        Check("a text");
        Assert.Throws<InvalidDataException>(() => Binary.Deserialize<ABMD5Base>("<ABMD5Base />"));

        void Check<T>(T value) where T : class
        {
            Binary.Serialize(Stored, value);
            Assert.Equivalent(value, Binary.DeserializeByPath<T>(Stored), strict: true);
            Assert.Null(Binary.DeserializeByPath<AssetBundleConfig>(Stored));
            var bytes = File.ReadAllBytes(Stored);
            for (var length = 0; length < bytes.Length; length++)
            {
                File.WriteAllBytes(Stored, bytes[..length]);
                Assert.Throws<InvalidDataException>(() => Binary.DeserializeByPath<T>(Stored));
            }
        }
    }

    [Fact]
    public void AFailedSaveIsLoggedAndForADataAssetThrownToo()
    {
        Binary.Serialize(_rig.Profile.Path, Digests);
        Assert.ThrowsAny<SystemException>(() => Binary.Serialize(_rig.Profile.Path, new AssetBundleBuildConfig()));

        Assert.Equal(2, _rig.Complaints.Count(line => line.Contains("此类无法转换成二进制")));
    }

    [Fact]
    public void ADigestFileIsRightOrAbsent()
    {
        MD5Tool tool = new(_rig.Host.Log);
        File.WriteAllText(Stored, "abc");
        tool.SaveMd5(Stored);
        Assert.Equal("\uFEFF900150983cd24fb0d6963f7d28e17f72"u8, File.ReadAllBytes(Stored + "_md5.dat"));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", tool.GetMd5(Stored));

        File.Delete(Stored);
        tool.SaveMd5(Stored);
        Assert.False(File.Exists(Stored + "_md5.dat"));
        Assert.Equal("", tool.GetMd5(Stored));
        Assert.Single(_rig.Complaints);
    }

    private void RoundTrip<T>(T value, string entries) where T : class
    {
        Xml.Serialize(Stored, value);
        var root = XElement.Load(Stored);
        Assert.Equal(typeof(T).Name, root.Name);
        Assert.Equal(entries, string.Concat(root.Nodes().Select(node => node.ToString(SaveOptions.DisableFormatting))));
        Assert.Equivalent(value, Xml.DeserializeByPath(Stored, typeof(T)), strict: true);
        Assert.Equivalent(value, Xml.Deserialize<T>(File.ReadAllText(Stored)), strict: true);

        Binary.Serialize(Stored, value);
        Assert.Equivalent(value, Binary.DeserializeByPath<T>(Stored), strict: true);
        Assert.Equivalent(value, Binary.Deserialize<T>(File.ReadAllText(Stored)), strict: true);
    }
}
