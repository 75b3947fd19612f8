/*
 * Joins the recorder, which keeps the event data and its file, with the counter, which turns that
 * data into percentages. Both exist only when the settings hold a player; without one, events are
 * ignored and the getters return empty data. countCellWorthBonuses has to run before getBonusData
 * for the result to reflect the latest events.
 */
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Match3.Fill.Budget;

/// <summary>The player's luck during one level: records what happens, and gives the bonus that follows from it.</summary>
public sealed class RTBA_Manager
{
    private readonly IBudgetPlayer? _player;
    private readonly RtbaConfig _config;
    private readonly RTBA_EventsRecorder? _eventsRecorder;
    private readonly RTBA_BonusCounter? _bonusCounter;

    public RTBA_Manager(int levelId, LevelRtbaConfig levelRtba, FillSettings settings)
    {
        this.levelRtba = levelRtba;
        _config = settings.rtba;
        _player = settings.player;
        if (_player == null)
            return;
        _eventsRecorder = new RTBA_EventsRecorder(_player, _config.levelToEnableRTBA);
        _bonusCounter = new RTBA_BonusCounter(levelId, levelRtba, _config, _player);
        // Needs the recorder first: its constructor works out the time since the previous level
        // start from the stored file.
        _bonusCounter.countLevelStartDateBonus(_eventsRecorder.data);
    }

    public LevelRtbaConfig levelRtba { get; }

    /// <summary>
    /// A comparison with null is false, so true also proves that there is a recorder, which the
    /// uses below rely on.
    /// </summary>
    private bool isRecording => _player?.currentLevel >= _config.levelToEnableRTBA;

    /// <summary>The player has paid with real money, whether a level runs or not.</summary>
    public static void onInAppPurchase(IBudgetPlayer player, RtbaConfig config)
    {
        // Works on the file, not on a running recorder. That one recognises the purchase by its
        // newer date at the next win, loss or spending.
        var data = player.history.load() ?? new GFF_RTBA_EventsData();
        data.isPlayerPurchasing = true;
        data.dateOfLastInAppPurchase = player.now.Ticks;
        data.playTriesWithoutPenaltiesAfterBuyForRealMoney = config.rtbaPenaltyImmune.numberOfImmuneAttemptsAfterInAppPurchase;
        player.history.save(data);
    }

    public void countCellWorthBonuses() => _bonusCounter?.countCellWorthBonuses(_eventsRecorder!.data);

    /// <summary>
    /// With a player this is the counter's own object, which later counts change.
    /// </summary>
    public GFF_RTBA_BonusData getBonusData() => _bonusCounter?.bonusesData ?? new GFF_RTBA_BonusData();

    public GFF_RTBA_EventsData getLevelAndPlayerData() => _eventsRecorder?.data ?? new GFF_RTBA_EventsData();

    public void onStartLevel(int levelID) => _eventsRecorder?.onStartLevel(levelID);

    /// <summary>
    /// A win also uses up one try without penalties in the recorder; a loss doesn't.
    /// </summary>
    public void onLevelTargetsComplete()
    {
        if (isRecording)
            _eventsRecorder!.onLevelTargetsComplete();
    }

    public void onLevelLost()
    {
        if (isRecording)
            _eventsRecorder!.onLevelLost();
    }

    public void onMovesBuyed(int price) => _eventsRecorder?.onMovesBuyed(price);

    public void onInGameBoosterBuyed(int price) => _eventsRecorder?.onInGameBoosterBuyed(price);

    public void checkPreGameBoosters(PlayerPreGameBoosters boosters) => _eventsRecorder?.checkPreGameBoosters(boosters);

    /// <summary>A paying player has used one of the tries without penalties.</summary>
    public void removeOneMorePlayerTry() => _eventsRecorder?.removeOneMorePlayerTry();
}
