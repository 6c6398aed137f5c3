using System.Security.Cryptography;

namespace Hexbond.LocalServer.Accounts;

/// <summary>
/// All users. A change never waits for the disk, since the lobby makes some under its lock; whoever confirms one to a
/// client awaits <see cref="SaveAsync"/> first.
/// </summary>
public sealed class UserStore : IDisposable
{
    /// <summary>
    /// Players who sign in with their device are numbered from here; lower numbers can be registered.
    /// </summary>
    public const int FirstDeviceUid = 1_000_000_000;

    private readonly Lock _lock = new();
    private readonly SemaphoreSlim _writing = new(1);
    private readonly StoreFile _file;
    private readonly Action<string> _log;
    private Dictionary<long, User> _users;
    private IReadOnlyList<User> _savedUsers;
    private long _version;
    private long _savedVersion;
    private bool _isClosed;

    /// <exception cref="IOException">Another server has the folder, or the disk fails.</exception>
    public UserStore(string folder, Action<string> log)
    {
        _log = log;
        _file = new(folder, log);
        try
        {
            var data = _file.Read() ?? new(RandomNumberGenerator.GetString("0123456789", 20), NewSecret(), []);
            _file.Write(data); // the key is on disk before anybody is told it
            (AppId, Key, _savedUsers) = (data.AppId, data.Key, data.Users);
            _users = data.Users.ToDictionary(user => user.Uid);
        }
        catch
        {
            _file.Dispose();
            throw;
        }
    }

    /// <summary>How often the disk has refused what was changed. It is taken back then.</summary>
    public int RefusalCount { get; private set; }

    public string AppId { get; }
    public string Key { get; }

    public User? Find(long uid)
    {
        lock (_lock)
            return _users.GetValueOrDefault(uid);
    }

    public User? FindByOpenId(string openId)
    {
        var hash = User.Hash(openId);
        lock (_lock)
            return _users.Values.FirstOrDefault(user => user.OpenIdHash == hash);
    }

    public User? FindByToken(string token)
    {
        var hash = User.Hash(token);
        lock (_lock)
            return _users.Values.FirstOrDefault(user => user.TokenHash == hash);
    }

    /// <summary>Signs the device's player in, who is new at the first time.</summary>
    public Session SignIn(string openId)
    {
        lock (_lock)
        {
            var known = FindByOpenId(openId);
            var uid = Math.Max(_users.Keys.DefaultIfEmpty().Max() + 1, FirstDeviceUid);
            return Admit(known ?? new User(uid) { OpenIdHash = User.Hash(openId) }, isNew: known is null);
        }
    }

    /// <summary>Signs the player of this number in, who is new at the first time.</summary>
    /// <returns>Null for a wrong password.</returns>
    public Session? SignIn(long number, string password)
    {
        while (true)
        {
            // Hashing a password is slow, so it happens outside the lock. The user may come or go meanwhile.
            var known = Find(number);
            if (known?.Password!.Matches(password) == false)
                return null;
            var right = known?.Password ?? PasswordHash.Of(password);
            lock (_lock)
            {
                var user = _users.GetValueOrDefault(number);
                if (user?.Password == known?.Password)
                    return Admit(user ?? new(number) { Password = right }, isNew: user is null);
            }
        }
    }

    /// <returns>The changed user; null for one that doesn't exist.</returns>
    public User? Update(long uid, Func<User, User> change)
    {
        lock (_lock)
            return _users.TryGetValue(uid, out var user) ? Put(change(user)) : null;
    }

    /// <summary>Waits until every change so far is on disk. Callers that wait together share one write.</summary>
    /// <returns>False when the disk refuses; of the changes, only cups then go with the next write.</returns>
    public async Task<bool> SaveAsync()
    {
        long wanted;
        lock (_lock)
            wanted = _version;
        await _writing.WaitAsync();
        try
        {
            return _savedVersion >= wanted || Write();
        }
        finally
        {
            _writing.Release();
        }
    }

    public void Dispose()
    {
        _writing.Wait();
        if (_savedVersion < _version)
            Write();
        _isClosed = true;
        _file.Dispose();
        _writing.Release();
    }

    private static string NewSecret() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>A new token ends every earlier sign-in.</summary>
    private Session Admit(User user, bool isNew)
    {
        var token = NewSecret();
        return new(Put(user with { TokenHash = User.Hash(token) }), token, isNew);
    }

    private User Put(User user)
    {
        _users[user.Uid] = user;
        _version++;
        _ = Task.Run(SaveAsync);
        return user;
    }

    private bool Write()
    {
        if (_isClosed)
            return false; // the folder may be another server's by now
        StoredData data;
        long version;
        lock (_lock)
            (data, version) = (new(AppId, Key, [.. _users.Values]), _version);
        try
        {
            _file.Write(data);
            (_savedUsers, _savedVersion) = (data.Users, version);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            _log($"The users could not be saved: {exception.Message}");
            TakeBack();
            return false;
        }
    }

    /// <summary>Whoever wanted a change is told that it was refused. A cup is nobody's wish, and stays won.</summary>
    private void TakeBack()
    {
        lock (_lock)
        {
            _users = _savedUsers.ToDictionary(user => user.Uid, user => user with { Cup = _users[user.Uid].Cup });
            _version++;
            RefusalCount++;
        }
    }
}

/// <summary>A sign-in. Only here does the token exist in the clear: the store keeps its hash.</summary>
public sealed record Session(User User, string Token, bool IsNew);
