using System.Security.Cryptography;

namespace Hexbond.LocalServer.Accounts;

/// <summary>What is kept in place of a password. It is slow to compute, so that a stolen file tells little.</summary>
public sealed record PasswordHash(byte[] Salt, byte[] Hash)
{
    private const int Rounds = 200_000;
    private const int Length = 32;

    public static PasswordHash Of(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(Length);
        return new(salt, Compute(password, salt));
    }

    public bool Matches(string password) => CryptographicOperations.FixedTimeEquals(Hash, Compute(password, Salt));

    private static byte[] Compute(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, Length);
}
