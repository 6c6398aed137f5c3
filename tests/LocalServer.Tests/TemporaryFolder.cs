namespace Hexbond.LocalServer.Tests;

internal sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("hexbond-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
