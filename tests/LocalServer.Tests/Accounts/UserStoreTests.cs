using Hexbond.LocalServer.Accounts;

namespace Hexbond.LocalServer.Tests.Accounts;

public sealed class UserStoreTests
{
    [Theory]
    [InlineData("""{"AppId":"1","Key":"2","Users":[{"Uid":7,""")]
    [InlineData("""{"AppId":"1"}""")]
    [InlineData("")]
    public void ADamagedFileIsKeptAside(string text)
    {
        using var folder = new TemporaryFolder();
        File.WriteAllText(Path.Combine(folder.Path, "server.json"), text);
        var log = new List<string>();

        using (var store = new UserStore(folder.Path, log.Add))
            store.SignIn("device");
        using var next = new UserStore(folder.Path, log.Add);

        Assert.False(next.SignIn("device").IsNew);
        Assert.Equal(text, File.ReadAllText(Assert.Single(Directory.GetFiles(folder.Path, "*.damaged"))));
        Assert.Single(log);
    }

    [Fact]
    public void WhatTheDiskRefusedIsSavedLater()
    {
        using var folder = new TemporaryFolder();
        var obstacle = Path.Combine(folder.Path, "server.json.next");
        Directory.CreateDirectory(obstacle);
        using var isRefused = new ManualResetEventSlim();
        using (var store = new UserStore(folder.Path, _ => isRefused.Set()))
        {
            store.SignIn("device");
            Assert.True(isRefused.Wait(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken));
            Directory.Delete(obstacle);
        }

        using var next = new UserStore(folder.Path, _ => { });

        Assert.False(next.SignIn("device").IsNew);
    }
}
