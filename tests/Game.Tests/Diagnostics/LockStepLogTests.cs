using Hexbond.Game.Diagnostics.Records;
using Hexbond.Game.Diagnostics.Storage;

namespace Hexbond.Game.Tests.Diagnostics;

public sealed class LockStepLogTests : IDisposable
{
    private const string Header = "00" + "01000000" + "FFFFFFFF" + "01000000" + "00000000" + "06" + "01000000";
    private const string Saved = "TempLockStepLog/房间7玩家1772895909000.txt";

    private readonly DebugRig _rig = new();

    private DebugLockStep Log => _rig.Tools.LockStepLog;
    private UploadFileToStore Store => _rig.Tools.Store;

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData(2, "03")]
    [InlineData(199, "C801")]
    public void ALogHasItsFixedBytesAndComesBackFromTheStoreUnchanged(int letters, string length)
    {
        Store.Init();
        Log.AddLog(new string('a', letters));
        Log.SaveFile(7);
        Log.SaveFile2Windows(7);
        _rig.Profile.Write("back", new string('x', 500));
        Store.DownloadFileFromStore(Saved, _rig.Profile.File("back"));

        var text = string.Concat(Enumerable.Repeat("61", letters)) + "0A";
        var expected = Convert.FromHexString(Header + length + text + "0B");
        Assert.All(
            [Saved, "back", "Data/TempLockStepLog/房间7 时间1772895909000.txt"],
            file => Assert.Equal(expected, File.ReadAllBytes(_rig.Profile.File(file))));
        Assert.Empty(_rig.Complaints);
        Assert.DoesNotContain(_rig.Entries, entry => entry.Text.Contains(DebugRig.Secret));
    }

    [Fact]
    public void ThePlainSaveAppendsAndASwitchedOffLogSavesNothing()
    {
        Log.AddLog("a");
        Log.SaveFile2Android2Local(7);
        Log.SaveFile2Android2Local(7);
        Log.DebugStepLog = false;
        Log.AddLog("b");
        Log.SaveFile(7);

        Assert.Equal("a\n\na\n\n", _rig.Read(Saved));
        Assert.Equal(["success", "b"], _rig.Entries.Select(entry => entry.Text));
    }

    [Fact]
    public void WithoutAClientTheLogIsSavedAndTheUploadIsOneError()
    {
        Log.SaveFile(7);

        Assert.True(File.Exists(_rig.Profile.File(Saved)));
        Assert.StartsWith("Error: Put object failed, There is no storage client", Assert.Single(_rig.Complaints));
    }

    [Fact]
    public void WhatIsMissingIsNotMadeOnEitherSide()
    {
        Store.Init();
        var missing = _rig.Profile.File("missing");

        Assert.Throws<FileNotFoundException>(() => Store.UpLoadFile(missing, "a"));
        Store.DownloadFileFromStore("a", missing);

        Assert.StartsWith("Error: Get object failed. ", Assert.Single(_rig.Complaints));
        Assert.False(File.Exists(missing));
    }

    [Fact]
    public void ATransferThatBreaksOffLeavesTheEarlierFile()
    {
        _rig.Profile.Write("here/a", "earlier");
        FolderObjectStore folder = new(_rig.Profile.Path);
        UploadFileToStore store = new(
            new() { Endpoint = "any", BucketName = "any", CreateClient = _ => new BreakingStore() }, _rig.Host.Log);
        store.Init();

        Assert.Throws<IOException>(() => folder.PutObject("here", "a", new BreakingStream()));
        store.DownloadFileFromStore("a", _rig.Profile.File("here/a"));

        Assert.Equal("Error: Get object failed. The link broke.", Assert.Single(_rig.Complaints));
        Assert.Equal("earlier", File.ReadAllText(Assert.Single(Directory.GetFiles(_rig.Profile.File("here")))));
    }

    [Fact]
    public void AFolderThatTakesNoFileIsOneErrorAndNoSuccess()
    {
        Store.Init();
        _rig.Profile.Write("Data", "a file in the folder's way");
        _rig.Profile.Write("store", "another");

        Assert.ThrowsAny<IOException>(() => Log.SaveFile2Windows(7));
        Assert.Empty(_rig.Entries);
        Log.SaveFile(7);

        Assert.StartsWith("Error: Put object failed, ", Assert.Single(_rig.Complaints));
        Assert.DoesNotContain(_rig.Entries, entry => entry.Text == "Put object succeeded");
    }

    [Theory]
    [InlineData("debug", "../other/a")]
    [InlineData("debug", "a/../../debug2/a")]
    [InlineData("debug", "/a")]
    [InlineData("..", "a")]
    public void NoNameLeadsOutOfTheStore(string bucket, string objectPath)
    {
        FolderObjectStore store = new(_rig.Profile.File("store"));

        Assert.Throws<ArgumentException>(() => store.PutObject(bucket, objectPath, Stream.Null));
        Assert.Throws<ArgumentException>(() => store.GetObject(bucket, objectPath));
    }

    private sealed class BreakingStore : IObjectStore
    {
        public void PutObject(string bucket, string objectPath, Stream content) => throw new NotSupportedException();

        public Stream GetObject(string bucket, string objectPath) => new BreakingStream();
    }

    /// <summary>Gives some bytes, and then fails.</summary>
    private sealed class BreakingStream() : MemoryStream(new byte[3000])
    {
        public override int Read(byte[] buffer, int offset, int count) =>
            Position == 0 ? base.Read(buffer, offset, count) : throw new IOException("The link broke.");
    }
}
