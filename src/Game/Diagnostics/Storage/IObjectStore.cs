namespace Hexbond.Game.Diagnostics.Storage;

/// <summary>Keeps bytes under a bucket and an object path such as "logs/a.txt".</summary>
public interface IObjectStore
{
    void PutObject(string bucket, string objectPath, Stream content);

    /// <summary>The caller disposes the stream.</summary>
    Stream GetObject(string bucket, string objectPath);
}

/// <summary>Where debug files are uploaded. No record, whose text form would show the secret.</summary>
public sealed class ObjectStoreSettings
{
    public string? Endpoint { get; init; }
    public string? AccessKeyId { get; init; }
    public string? AccessKeySecret { get; init; }
    public string? BucketName { get; init; }

    /// <summary>Makes the client. The built-in one takes the endpoint for a folder, and needs no key.</summary>
    public Func<ObjectStoreSettings, IObjectStore> CreateClient { get; init; } =
        settings => new FolderObjectStore(settings.Endpoint!);

    public static ObjectStoreSettings FromEnvironment() => new()
    {
        Endpoint = Environment.GetEnvironmentVariable("HEXBOND_STORE_ENDPOINT"),
        AccessKeyId = Environment.GetEnvironmentVariable("HEXBOND_STORE_KEY_ID"),
        AccessKeySecret = Environment.GetEnvironmentVariable("HEXBOND_STORE_SECRET"),
        BucketName = Environment.GetEnvironmentVariable("HEXBOND_STORE_BUCKET"),
    };
}
