namespace Hexbond.Game.Dormant.Archives;

/// <summary>What a build packs into archives, and for which platform.</summary>
public sealed class AssetBundleBuildConfig : IDataAsset
{
    /// <summary>Single files.</summary>
    public List<AssetBundleFilter> Filters { get; set; } = [];

    public List<AssetBundleScenesFile> ScenesFilesList { get; set; } = [];
    public List<AssetBundleDirectoryFile> DirectoryFilesList { get; set; } = [];
    public PartPackageType PackageType { get; set; }
    public string? ResourcesRootPath { get; set; }
    public Platform Platform { get; set; }
    public string? APPVersion { get; set; }

    /// <summary>The version of the downloadable update.</summary>
    public string? HotFixVersion { get; set; }

    /// <summary>Forgets all but the versions.</summary>
    public void Clear()
    {
        (Filters, ScenesFilesList, DirectoryFilesList) = ([], [], []);
        (PackageType, ResourcesRootPath, Platform) = (PartPackageType.Files, null, Platform.Android);
    }
}

/// <summary>A file to pack, and its archive.</summary>
public sealed record AssetBundleFilter
{
    public bool Valid { get; set; } = true;
    public string Path { get; set; } = "";
    public string? Size { get; set; }
    public string? AbName { get; set; }
}

/// <summary>A scene to pack, and its archive.</summary>
public sealed record AssetBundleScenesFile
{
    public bool Valid { get; set; } = true;
    public string? Path { get; set; }
    public string? ABName { get; set; }
}

/// <summary>A folder to pack, and its archive.</summary>
public sealed record AssetBundleDirectoryFile
{
    public bool Valid { get; set; } = true;
    public string? Path { get; set; }
    public string? ABName { get; set; }
}

public enum PartPackageType
{
    Files = 0,
    Scenes = 1,
    Directory = 2,
}

public enum Platform
{
    PC = 0,
    Android = 1,
    IOS = 2,
}
