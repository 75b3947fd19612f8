using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Timers;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Keeps the times for which boosters cost nothing. They stand in the progress, and so run on while the game is closed.</summary>
public sealed class UnlimitedBoostersManager : IUnlimitedBoostersManager, IDisposable
{
    private const string kUnlimitedBoostersKey = "UnlimitedBoosters";

    private readonly ITimerManager _timerManager;
    private readonly IPlayerPersistenceManager _playerPersistenceManager;
    private readonly Func<int> _getTimestamp;
    private readonly Dictionary<PreGameBoosterTypes, ITimer> _boosterTimers = [];

    public UnlimitedBoostersManager(ITimerManager timerManager, IPlayerPersistenceManager playerPersistenceManager, Func<int> getTimestamp)
    {
        _timerManager = timerManager;
        _playerPersistenceManager = playerPersistenceManager;
        _getTimestamp = getTimestamp;
        playerPersistenceManager.onSetPlayerData += followProgress;
        playerPersistenceManager.onClockSet += followTimes;
        followProgress(player);
    }

    public event Action<PreGameBoosterTypes, bool>? onUnlimitedStatusChanged;

    public event Action<PreGameBoosterTypes, int>? onTickToExpire;

    private PlayerData player => _playerPersistenceManager.player;

    public void setUnlimitedFor(PreGameBoosterTypes type, int seconds, bool add)
    {
        if (seconds <= 0)
            return;
        if (add)
            seconds += getSecondsToExpireFor(type);
        setPlayerTimestampFor(type, _getTimestamp() + seconds);
        forgetTimer(type);
        var timer = _boosterTimers[type] = _timerManager.scheduleTimer(getTimerKeyFor(type), seconds);
        timer.onTick += left => onTickToExpire?.Invoke(type, left);
        timer.onExpire += () => onUnlimitedStatusExpire(type);
        onUnlimitedStatusChanged?.Invoke(type, true);
        player.preGameBoosters.changeBoosterState((int)type, true);
    }

    /// <summary>By the countdown that the player sees, and that ends the choice of the booster.</summary>
    public bool isUnlimited(PreGameBoosterTypes type) => _boosterTimers.ContainsKey(type);

    public int getExpirationTime(PreGameBoosterTypes type) =>
        _boosterTimers.TryGetValue(type, out var timer) ? Math.Max(0, (int)timer.value) : 0;

    public void Dispose()
    {
        _playerPersistenceManager.onSetPlayerData -= followProgress;
        _playerPersistenceManager.onClockSet -= followTimes;
    }

    private static string getTimerKeyFor(PreGameBoosterTypes type) => $"{kUnlimitedBoostersKey}_{type}";

    /// <summary>A progress that comes from the server has times of its own, and no booster chosen.</summary>
    private void followProgress(PlayerData? progress)
    {
        if (progress == null)
            return;
        followTimes();
        foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
            if (!isUnlimited(type))
                progress.preGameBoosters.changeBoosterState((int)type, false);
    }

    private void followTimes()
    {
        foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
            if (getSecondsToExpireFor(type) is > 0 and var left)
                setUnlimitedFor(type, left, false);
            else if (isUnlimited(type))
                onUnlimitedStatusExpire(type);
    }

    private void onUnlimitedStatusExpire(PreGameBoosterTypes type)
    {
        forgetTimer(type);
        // The player never chose it, so the next level must not take one of his own.
        PrelevelBoostersStateController.setState(type, false);
        player.preGameBoosters.changeBoosterState((int)type, false);
        onUnlimitedStatusChanged?.Invoke(type, false);
    }

    private void forgetTimer(PreGameBoosterTypes type)
    {
        if (!_boosterTimers.Remove(type, out var timer))
            return;
        timer.onTick = static _ => { };
        timer.onExpire = static () => { };
    }

    private int getSecondsToExpireFor(PreGameBoosterTypes type) =>
        getPlayerTimestampFor(type) is not 0 and var end ? Math.Max(0, end - _getTimestamp()) : 0;

    private int getPlayerTimestampFor(PreGameBoosterTypes type)
    {
        switch (type)
        {
            case PreGameBoosterTypes.ROCKET: return player.unlimitedRocketTimestamp;
            case PreGameBoosterTypes.BOMB: return player.unlimitedBombTimestamp;
            case PreGameBoosterTypes.TWO_GLIDERS: return player.unlimitedGliderTimestamp;
            case PreGameBoosterTypes.RAINBOW: return player.unlimitedRainbowTimestamp;
            default:
                Log.info($"[{nameof(UnlimitedBoostersManager)}] unknown booster type : {type}");
                return 0;
        }
    }

    private void setPlayerTimestampFor(PreGameBoosterTypes type, int timestamp)
    {
        switch (type)
        {
            case PreGameBoosterTypes.ROCKET: player.unlimitedRocketTimestamp = timestamp; break;
            case PreGameBoosterTypes.BOMB: player.unlimitedBombTimestamp = timestamp; break;
            case PreGameBoosterTypes.TWO_GLIDERS: player.unlimitedGliderTimestamp = timestamp; break;
            case PreGameBoosterTypes.RAINBOW: player.unlimitedRainbowTimestamp = timestamp; break;
        }
    }
}
