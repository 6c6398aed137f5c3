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
}
