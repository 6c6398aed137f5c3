using System.Text;
using Hexbond.Protocol;

namespace Hexbond.LocalServer;

/// <summary>Where the clients of a machine read how to reach the server that runs on it.</summary>
internal static class ServerAddress
{
    public static void Publish(string folder, ServerSettings settings, Action<string> log)
    {
        try
        {
            PrivateFile.Write(FileIn(folder), Encoding.UTF8.GetBytes($"{settings}"));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            log($"No other client of this machine will find the server: {exception.Message}");
        }
    }

    public static void Remove(string folder)
    {
        try
        {
            File.Delete(FileIn(folder));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Whoever reads it finds nobody there.
        }
    }

    /// <returns>Null when no server runs.</returns>
    public static ServerSettings? Find(string folder)
    {
        try
        {
            return ServerSettings.Parse(File.ReadAllText(FileIn(folder)));
        }
        catch (Exception exception) when (exception is IOException or FormatException)
        {
            return null;
        }
    }

    private static string FileIn(string folder) => Path.Combine(folder, "address.txt");
}
