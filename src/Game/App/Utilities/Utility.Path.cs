using Hexbond.Simulation;

namespace Hexbond.Game.App.Utilities;

public static partial class Utility
{
    /// <summary>Paths with forward slashes, whatever the system.</summary>
    public static class Path
    {
        public static string? GetRegularPath(string? path) => path?.Replace('\\', '/');

        public static string? GetCombinePath(params string[]? path) =>
            path is null or [] ? null : GetRegularPath(System.IO.Path.Combine(path));

        /// <summary>The path as an address; a local one becomes a file address.</summary>
        public static string? GetRemotePath(params string[]? path)
        {
            var combined = GetCombinePath(path);
            return combined is null || combined.Contains("://")
                ? combined
                : $"file:///{combined}".Replace("file:////", "file:///");
        }

        public static string GetResourceNameWithSuffix(string? resourceName) => $"{Valid(resourceName)}.dat";

        public static string GetResourceNameWithCrc32AndSuffix(string? resourceName, int hashCode) =>
            $"{Valid(resourceName)}.{hashCode:x8}.dat";

        /// <summary>Removes the empty folders of a tree, the deepest first.</summary>
        /// <returns>Whether the folder itself is gone now.</returns>
        public static bool RemoveEmptyDirectory(string? directoryName)
        {
            if (string.IsNullOrEmpty(directoryName))
                throw new KeystoneException("Directory name is invalid.");
            try
            {
                foreach (var below in Directory.GetDirectories(directoryName))
                    RemoveEmptyDirectory(below);
                if (Directory.EnumerateFileSystemEntries(directoryName).Any())
                    return false;
                Directory.Delete(directoryName);
                return true;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return false;
            }
        }

        private static string Valid(string? resourceName) =>
            string.IsNullOrEmpty(resourceName)
                ? throw new KeystoneException("Resource name is invalid.")
                : resourceName;
    }
}
