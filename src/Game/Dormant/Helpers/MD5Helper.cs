using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>MD5 digests as text. They tell contents apart; they don't withstand a forger.</summary>
public static class MD5Helper
{
    /// <summary>In lower case.</summary>
    public static string FileMD5(string filePath)
    {
        using var file = File.OpenRead(filePath);
        return ToHex(MD5.HashData(file), "x2");
    }

    /// <summary>Of the text's UTF-8 bytes, in upper case.</summary>
    public static string StringMD5(string content) => ToHex(MD5.HashData(Encoding.UTF8.GetBytes(content)), "X2");

    public static string ToHex(byte[] bytes, string format) =>
        string.Concat(bytes.Select(one => one.ToString(format, CultureInfo.InvariantCulture)));
}
