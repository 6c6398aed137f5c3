using System.Security.Cryptography;

namespace Hexbond.LocalServer.Accounts;

/// <summary>All users. A change is on disk a moment later, and at the latest when the store closes.</summary>
public sealed class UserStore : IDisposable
{
    /// <summary>
    /// Players who sign in with their device are numbered from here; lower numbers can be registered.
    /// </summary>
    public const int FirstDeviceUid = 1_000_000_000;

    private static readonly TimeSpan SaveDelay = TimeSpan.FromMilliseconds(200);
    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromSeconds(10);

    private readonly Lock _lock = new();
    private readonly Lock _fileLock = new();
    private readonly StoreFile _file;
    private readonly Action<string> _log;
    private readonly Timer _saveTimer;
    private readonly Dictionary<long, User> _users;
    private bool _isSaveDue;

    /// <exception cref="IOException">Another server has the folder, or the disk fails.</exception>
    public UserStore(string folder, Action<string> log)
    {
        _log = log;
        _file = new(folder, log);
        _saveTimer = new(_ => Save());
        var data = ReadOrClose();
        AppId = data?.AppId ?? RandomNumberGenerator.GetString("0123456789", 20);
        Key = data?.Key ?? RandomNumberGenerator.GetHexString(32, lowercase: true);
        _users = data?.Users.ToDictionary(user => user.Uid) ?? [];
        if (data is null)
            SaveSoon();
    }

    public string AppId { get; }
    public string Key { get; }

    public User? Find(long uid)
    {
        lock (_lock)
            return _users.GetValueOrDefault(uid);
    }

    public User? FindByToken(string token)
    {
        lock (_lock)
            return _users.Values.FirstOrDefault(user => user.Token == token);
    }

    /// <summary>Signs the device's player in, who is new at the first time.</summary>
    public (User User, bool IsNew) SignIn(string openId)
    {
        lock (_lock)
        {
            var known = _users.Values.FirstOrDefault(user => user.OpenId == openId);
            var uid = Math.Max(_users.Keys.DefaultIfEmpty().Max() + 1, FirstDeviceUid);
            return (Put(Admit(known ?? new(uid, LineUp.Draw()) { OpenId = openId })), known is null);
        }
    }

    /// <summary>Signs the player of this number in, who is new at the first time.</summary>
    /// <returns>No user for a wrong password.</returns>
    public (User? User, bool IsNew) SignIn(long number, string password)
    {
        var isNew = false;
        if (Find(number) is null)
        {
            var user = Admit(new(number, LineUp.Draw()) { Password = PasswordHash.Of(password) });
            lock (_lock)
                isNew = _users.TryAdd(number, user);
        }

        var isAdmitted = isNew || Find(number)!.Password!.Matches(password);
        return (isAdmitted ? Update(number, Admit) : null, isNew);
    }

    /// <returns>The changed user; null for one that doesn't exist.</returns>
    public User? Update(long uid, Func<User, User> change)
    {
        lock (_lock)
            return _users.TryGetValue(uid, out var user) ? Put(change(user)) : null;
    }

    public void Dispose()
    {
        _saveTimer.Dispose();
        Save();
        _file.Dispose();
    }

    private StoredData? ReadOrClose()
    {
        try
        {
            return _file.Read();
        }
        catch
        {
            _file.Dispose();
            throw;
        }
    }

    // A new token, which ends every earlier sign-in.
    private static User Admit(User user) =>
        user with { Token = RandomNumberGenerator.GetHexString(32, lowercase: true) };

    private User Put(User user)
    {
        _users[user.Uid] = user;
        SaveSoon();
        return user;
    }

    private void SaveSoon()
    {
        if (_isSaveDue)
            return;
        _isSaveDue = true;
        _saveTimer.Change(SaveDelay, Timeout.InfiniteTimeSpan);
    }

    private void Save()
    {
        lock (_fileLock)
        {
            StoredData data;
            lock (_lock)
            {
                if (!_isSaveDue)
                    return;
                _isSaveDue = false;
                data = new(AppId, Key, [.. _users.Values]);
            }

            try
            {
                _file.Write(data);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                _log($"The users could not be saved: {exception.Message}");
                lock (_lock)
                    _isSaveDue = true;
                _saveTimer.Change(PauseAfterFailure, Timeout.InfiniteTimeSpan);
            }
        }
    }
}
