using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <inheritdoc cref="IPlayerPersistenceManager"/>
public class PlayerPersistenceManager(string filename, IFileEncryption? fileSecurity, IConfigProvider? configProvider)
    : IPlayerPersistenceManager
{
    private int _changesUnderWay;

    public event Action<PlayerData?> onSetPlayerData = _ => { };

    /// <summary>Raised when the file can't be read.</summary>
    public event Action<Exception>? onPlayerDataParsingError;

    public virtual PlayerData player { get; private set; } = null!;

    public virtual bool localDataExist => file.exists;

    protected SaveFile file { get; } = new(filename);

    public virtual void save()
    {
        if (getEncryptedData() is { } data)
            write(file.announce(), data);
    }

    public virtual void saveSoon()
    {
        if (getEncryptedData() is { } data)
            writeOnWorker(file.announce(), data).forget();
    }

    public void saveTogether(Action changes)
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
        save();
    }

    public virtual void load()
    {
        if (!file.exists || fileSecurity == null)
            return;
        try
        {
            player = JsonMapper.read<PlayerData>(fileSecurity.decrypt(file.read()));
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
        onSetPlayerData(playerData);
        signOn(playerData);
    }

    public virtual void dropMeta()
    {
        player.rooms.rooms.Clear();
        player.setupDefaultRoomData(configProvider);
    }

    public virtual void setInitialData() =>
        setPlayerData(new PlayerData(configProvider) { version = 1, currentLevel = 1, name = "" });

    /// <summary>The record as it is now, enciphered; null when there is nothing to write, or not yet.</summary>
    protected byte[]? getEncryptedData() =>
        player == null! || fileSecurity == null || _changesUnderWay > 0 ? null : fileSecurity.encrypt(JsonMapper.write(player));

    protected void write(long number, byte[] data)
    {
        try
        {
            file.write(number, data);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.error($"[{GetType().Name}] {error.Message}");
        }
    }

    protected Task writeOnWorker(long number, byte[] data) => World.current.loop.onWorker(() => write(number, data));

    private static void signOn(PlayerData? playerData)
    {
        playerData?.inGameBoosters?.signOnActions();
        playerData?.preGameBoosters?.signOnActions();
    }
}
