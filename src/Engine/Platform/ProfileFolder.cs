using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Platform;

/// <summary>Makes sure once, at the start, that a profile can be kept.</summary>
internal static class ProfileFolder
{
    /// <returns>The folder, or null when nothing can be written there.</returns>
    public static string? Open(string? folder, Log log)
    {
        if (folder is null)
            return null;
        try
        {
            Directory.CreateDirectory(folder);
            var trial = Path.Combine(folder, $"trial-{Environment.ProcessId}");
            File.WriteAllText(trial, "");
            File.Delete(trial);
            return folder;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            log.Error($"Nothing can be kept in the profile folder '{folder}': {exception.Message}");
            return null;
        }
    }
}
