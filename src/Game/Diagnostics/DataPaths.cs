using System.Globalization;
using System.Text;

namespace Hexbond.Game.Diagnostics;

/// <summary>Where debug files go. All of it lies in the profile, so two clients never share a file.</summary>
public sealed class DataPaths(string profileFolder, TimeProvider clock)
{
    /// <summary>Of the text files. The default encoding would throw at half a surrogate pair.</summary>
    internal static readonly Encoding TextEncoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);

    public string PersistentDataPath { get; } = Path.GetFullPath(profileFolder);

    public string ApplicationDataPath => Path.Combine(PersistentDataPath, "Data");

    /// <summary>
    /// A file named after the local time, in a folder relative to the application data path. The folder is created.
    /// </summary>
    public string TimestampedFile(string folder, string prefix, string extension = ".txt")
    {
        var time = clock.GetLocalNow().ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        return FileIn(Path.GetFullPath(folder, ApplicationDataPath), prefix + time + extension);
    }

    /// <summary>The path of a file in a folder, which is created.</summary>
    public static string FileIn(string folder, string name) =>
        Path.Combine(Directory.CreateDirectory(folder).FullName, name);
}
