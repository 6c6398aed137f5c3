using System.Text.Json;

namespace Hexbond.LocalServer.Accounts;

/// <summary>The server's file, which at every moment holds one whole state.</summary>
internal sealed class StoreFile(string folder, Action<string> log)
{
    private static readonly JsonSerializerOptions Format = new()
    {
        WriteIndented = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>The file holds a key and tokens, which are nobody else's business.</summary>
    private const UnixFileMode Private = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string _path = Path.Combine(folder, "server.json");

    /// <summary>A file that can't be read is put aside, so that what it held isn't lost.</summary>
    /// <returns>Null when there is nothing to go on from.</returns>
    public StoredData? Read()
    {
        try
        {
            return JsonSerializer.Deserialize<StoredData>(File.ReadAllBytes(_path), Format);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        catch (JsonException error)
        {
            var aside = $"{_path}.{DateTime.UtcNow:yyyyMMddHHmmss}.damaged";
            File.Move(_path, aside);
            log($"The users could not be read, and are kept in {aside}: {error.Message}");
            return null;
        }
    }

    public void Write(StoredData data)
    {
        Directory.CreateDirectory(folder);
        var next = _path + ".next";
        using (var file = File.Create(next))
        {
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(file.SafeFileHandle, Private);
            JsonSerializer.Serialize(file, data, Format);
            file.Flush(flushToDisk: true);
        }
        File.Move(next, _path, overwrite: true);
    }
}
