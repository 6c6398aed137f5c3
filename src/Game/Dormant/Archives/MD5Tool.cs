using System.Text;
using Hexbond.Engine.Logging;
using Hexbond.Game.Dormant.Helpers;

namespace Hexbond.Game.Dormant.Archives;

/// <summary>Keeps a file's MD5 digest in a file beside it.</summary>
public sealed class MD5Tool(Log log)
{
    private const string Suffix = "_md5.dat";

    /// <summary>When the digest fails no digest file is left, not an earlier one either.</summary>
    public void SaveMd5(string filePath)
    {
        var target = filePath + Suffix;
        if (BuildFileMd5(filePath) is { } digest)
            log.Guard(() => File.WriteAllText(target, digest, new UTF8Encoding(encoderShouldEmitUTF8Identifier: true)));
        else if (File.Exists(target))
            log.Guard(() => File.Delete(target));
    }

    /// <param name="md5SavePath">Has no effect: <see cref="GetMd5"/> looks beside the file.</param>
    public void SaveMd5(string filePath, string md5SavePath) => SaveMd5(filePath);

    /// <returns>32 hexadecimal digits in lower case; null after a failure, which is logged.</returns>
    public string? BuildFileMd5(string filePath)
    {
        string? digest = null;
        log.Guard(() => digest = MD5Helper.FileMD5(filePath));
        return digest;
    }

    /// <returns>The saved digest of a file; empty if there is none to read.</returns>
    public string GetMd5(string path)
    {
        try
        {
            return File.ReadAllText(path + Suffix);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return "";
        }
    }

    public string FormatMD5(byte[] data) => Convert.ToHexStringLower(data);
}
