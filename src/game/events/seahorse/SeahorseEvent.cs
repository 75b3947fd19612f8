/*
 * Answers the live event framework's questions about the seahorse race. Its properties read the
 * data holder and the monitor afresh at each call, so nothing here has to be kept up to date.
 * Refreshes and reports both end in the requester, and the holder's change event tells watchers
 * when to look again.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Seahorse.Flows;

namespace Velmora.Game.Events.Seahorse;

/// <summary>The seahorse race among the live events.</summary>
public sealed class SeahorseEvent(Func<EventReseter> createReseter) : LiveEvent
{
    [InjectFromServiceLocator] private readonly ISeahorseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly ISeahorseDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly ISeahorseExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;

    public override GameEventType type => GameEventType.Seahorse;

    /// <summary>
    /// Tells only that a race is available; whether the player has a row in it is judged by
    /// involvesPlayer.
    /// </summary>
    public override bool isInPlay => data.available;

    /// <summary>Between two races, and in one that is lost, a won level is no stroke.</summary>
    public override bool involvesPlayer => ownScore != null && !_monitor.isExpired() && (!data.finished || data.hasReward());

    /// <summary>
    /// Asks the same condition that guards the reward flow, so the two cannot disagree about a
    /// waiting prize.
    /// </summary>
    public override bool hasRewardWaiting => _flows.create<SeahorseRaceRewardCollectionFlowCondition>().isActive();

    /// <summary>
    /// With a goal of 10, this holds at a score of 9. Without an own row the score is null, the
    /// comparison is false and no milestone is announced.
    /// </summary>
    public override bool isNextWinMilestone => !data.finished && ownScore == data.maxScore - 1;

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    private SeahorseData data => _dataHolder.getData();

    /// <summary>
    /// Finds the player's row by device id. It is null when there is no leaderboard or no row for
    /// this device, and the properties above rely on that null to mean not taking part.
    /// </summary>
    private int? ownScore => data.leaderboard?.FirstOrDefault(row => row.deviceId == _deviceIdentifierProvider.getDeviceId())?.score;

    /// <summary>
    /// The new data is not passed on; a watcher has to read the event's properties again.
    /// </summary>
    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    /// <summary>The time of the edition runs between two races too.</summary>
    public override bool wantsRefresh(EventData status) => status is { activated: true, completed: false };

    /// <summary>
    /// A refresh is a report with the STATUS type, so both take the same path to the server.
    /// </summary>
    public override Task refreshAsync() => reportAsync(EventsDataUpdater.RequestType.STATUS);

    /// <summary>An edition that is closed has nothing more to tell.</summary>
    public override bool wantsReports(EventData status) => !status.completed;

    public override Task reportAsync(EventsDataUpdater.RequestType request) => _requester.requestAsync(request.asSeahorseEventType());

    public override IEventFlow createStartFlow() => _flows.create<SeahorseRaceJoinFlow>();

    /// <summary>
    /// Each reset gets a new reseter from the function passed in.
    /// </summary>
    public override Task resetAsync() => createReseter().resetAsync();

    public override BaseEventDebugContext createTesterScreen() => new SeahorseDebugContext();
}
