using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <inheritdoc cref="IPlayerPersistenceManager"/>
public class PlayerPersistenceManager(string filename, IFileEncryption? fileSecurity, IConfigProvider? configProvider)
    : IPlayerPersistenceManager
{
    private const float SECONDS_BETWEEN_ATTEMPTS = 5;

    private readonly ProgressClock _clock = new();
    private int _changesUnderWay;
    private bool _isFailing;
    private bool _hasRaisedAlarm;
    private bool _isSaveDue;
    private DelayedCall? _nextAttempt;

    public event Action<PlayerData?> onSetPlayerData = _ => { };

    public event Action onClockSet = static () => { };

    /// <summary>Raised when the file can't be read.</summary>
    public event Action<Exception>? onPlayerDataParsingError;

    /// <summary>Raised when the file can't be written, once until it can again. It is tried anew every few seconds.</summary>
    public event Action? onSavingFailed;

    public virtual PlayerData player { get; private set; } = null!;

    public virtual bool localDataExist => file.exists;

    public bool hasSaveFailed => _isFailing;

    protected SaveFile file { get; } = new(filename);

    public virtual void save()
    {
        if (getEncryptedData() is not { } data)
            return;
        if (write(file.announce(), data) is not { } failure)
        {
            noteOutcome(null);
            return;
        }
        // The picture can't stand still until a busy file is free. A worker has more patience, and raises the alarm if need be.
        _isFailing = true;
        Log.warning($"[{GetType().Name}] {failure.Message}");
        saveSoon();
    }

    public virtual void saveSoon()
    {
        if (_isSaveDue)
            return;
        _isSaveDue = true;
        // Whoever asks may be in the middle of a change, such as between a price and what it buys.
        World.current.loop.post(saveNow);
    }

    public virtual Task saveOnWorker() =>
        getEncryptedData() is { } data ? writeOnWorker(file.announce(), data) : Task.CompletedTask;

    public void saveTogether(Action changes)
    {
        changeTogether(changes);
        save();
    }

    public void saveTogetherSoon(Action changes)
    {
        changeTogether(changes);
        saveSoon();
    }

    public virtual void load()
    {
        if (!file.exists || fileSecurity == null)
            return;
        try
        {
            player = JsonMapper.read<PlayerData>(SaveChecksum.verify(fileSecurity.decrypt(file.read())));
            keepTime(player);
            signOn(player);
        }
        catch (Exception error)
        {
            Log.error($"[{GetType().Name}] {error.Message}");
            onPlayerDataParsingError?.Invoke(error);
            file.setAside();
        }
    }

    public virtual void setPlayerData(PlayerData playerData)
    {
        player = playerData;
        keepTime(playerData);
        onSetPlayerData(playerData);
        signOn(playerData);
    }

    public void followClock()
    {
        if (keepTime(player))
            onClockSet();
    }

    public virtual void dropMeta()
    {
        player.rooms.rooms.Clear();
        player.setupDefaultRoomData(configProvider);
    }

    public virtual void setInitialData() =>
        setPlayerData(new PlayerData(configProvider) { version = 1, currentLevel = 1, name = "", origins = [new ProgressOrigin()] });

    /// <summary>The record as it is now, enciphered; null when there is nothing to write, or not yet.</summary>
    protected byte[]? getEncryptedData()
    {
        if (player == null! || fileSecurity == null || _changesUnderWay > 0)
            return null;
        followClock();
        return fileSecurity.encrypt(SaveChecksum.add(JsonMapper.write(player)));
    }

    /// <returns>Whether a clock was wrong.</returns>
    protected virtual bool keepTime(PlayerData? playerData) => _clock.follow(playerData);

    protected async Task writeOnWorker(long number, byte[] data) =>
        noteOutcome(await World.current.loop.onWorker(() => write(number, data)));

    private void saveNow()
    {
        _isSaveDue = false;
        saveOnWorker().forget();
    }

    private void changeTogether(Action changes)
    {
        _changesUnderWay++;
        try
        {
            changes();
        }
        finally
        {
            _changesUnderWay--;
        }
    }

    /// <summary>What kept the file from being written, or null.</summary>
    private Exception? write(long number, byte[] data)
    {
        try
        {
            file.write(number, data);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return error;
        }
    }

    private void noteOutcome(Exception? failure)
    {
        _isFailing = failure != null;
        if (failure == null)
        {
            _hasRaisedAlarm = false;
            return;
        }
        if (_nextAttempt is not { isPending: true })
            _nextAttempt = World.current.delays.add(SECONDS_BETWEEN_ATTEMPTS, true, saveSoon);
        if (_hasRaisedAlarm)
            return;
        _hasRaisedAlarm = true;
        Log.error($"[{GetType().Name}] {failure.Message}");
        onSavingFailed?.Invoke();
    }

    private static void signOn(PlayerData? playerData)
    {
        playerData?.inGameBoosters?.signOnActions();
        playerData?.preGameBoosters?.signOnActions();
    }
}
