namespace Velmora.Game.Account.Progress;

/// <summary>Owns one progress record and the file in which it is kept.</summary>
public interface IPlayerPersistenceManager
{
    /// <summary>Raised with the new record when the record is replaced.</summary>
    event Action<PlayerData?> onSetPlayerData;

    /// <summary>Raised when a clock was wrong, so that what the player has for a time now ends at other moments.</summary>
    event Action onClockSet;

    /// <summary>Writes the record to its file; nothing when there is none.</summary>
    void save();

    /// <summary>Reads the file into memory, without telling the listeners. An unreadable file is kept aside.</summary>
    void load();

    /// <summary>The record in memory. There is none before something was set or loaded.</summary>
    PlayerData player { get; }

    void setPlayerData(PlayerData playerData);

    /// <summary>Tells the record what time it is.</summary>
    void followClock();

    /// <summary>Forgets what was furnished in all rooms.</summary>
    void dropMeta();

    /// <summary>Whether the file exists, not whether there is a record in memory.</summary>
    bool localDataExist { get; }

    /// <summary>Replaces the record by that of a new player.</summary>
    void setInitialData();

    /// <summary>
    /// Writes the record as soon as the changes under way are whole, without making the game wait for the disk: for every moment
    /// that the player would not want to lose. So what is changed without waiting in between is never found half done.
    /// </summary>
    void saveSoon();

    /// <summary>Writes the record as it is now, and ends when it is on the disk, or was refused there.</summary>
    Task saveOnWorker();

    /// <summary>Whether the disk has refused the last write.</summary>
    bool hasSaveFailed { get; }

    /// <summary>Makes changes that must never be found half done, and then writes the record. Nothing is written in between.</summary>
    void saveTogether(Action changes);

    /// <inheritdoc cref="saveTogether"/>
    /// <remarks>The game doesn't wait for the disk.</remarks>
    void saveTogetherSoon(Action changes);
}
