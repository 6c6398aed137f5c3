using System.Security.Cryptography;
using System.Text;

namespace Hexbond.Protocol.Web;

/// <summary>A query that nobody can change who doesn't know the key.</summary>
public static class SignedQuery
{
    private const string Signature = "sign=";

    /// <summary>Parameters in the order of their names, and last their signature. Empty ones are left out.</summary>
    public static string Create(IEnumerable<KeyValuePair<string, string>> parameters, string key)
    {
        var query = new StringBuilder();
        foreach (var (name, value) in parameters.OrderBy(parameter => parameter.Key, StringComparer.Ordinal))
        {
            if (!string.IsNullOrEmpty(value))
                query.Append(name).Append('=').Append(value).Append('&');
        }

        return $"{query}{Signature}{Sign(query.ToString(), key)}";
    }

    /// <summary>Whether the query is one that <see cref="Create"/> makes with this key.</summary>
    public static bool IsValid(string query, string key)
    {
        var end = query.LastIndexOf(Signature, StringComparison.Ordinal);
        return end >= 0 && CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(SignatureOf(query)), Encoding.UTF8.GetBytes(Sign(query[..end], key)));
    }

    /// <summary>Without the key, no other valid one can be had.</summary>
    public static string SignatureOf(string query) =>
        query[(query.LastIndexOf(Signature, StringComparison.Ordinal) + Signature.Length)..];

    private static string Sign(string query, string key) =>
        Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes($"{query}key={key}")));
}
