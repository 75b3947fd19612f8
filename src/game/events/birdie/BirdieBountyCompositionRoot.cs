/*
 * Builds the bounty's services, screens, flows and event, and ties them together by events. A
 * server reply goes from the requester to the holder, and the holder's change then reaches the two
 * screens and the player's saved record. The events status takes a second path: it can empty the
 * holder once the held edition is over. The controller and the bonus spawner are built last, as
 * they need the context and services registered before them.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Flows;
using Velmora.Game.Events.Birdie.Level;
using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Bonuses;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Tracking;

namespace Velmora.Game.Events.Birdie;

/// <summary>Puts the birdie bounty together, and keeps its screens and its saved record in step with the server.</summary>
public sealed class BirdieBountyCompositionRoot : EventCompositionRoot
{
    private readonly BirdieBountyDataHolder _holder = new();

    protected override void compose()
    {
        // A registered controller means that all this has been done; a second pass would subscribe
        // the handlers twice.
        if (services.hasService<IBirdieBountyController>())
            return;
        // One object serves all three interfaces, so what the setter writes is what readers and
        // the win streak bonus see.
        register<IBirdieBountyDataHolder>(_holder);
        register<IBirdieBountyDataSetter>(_holder);
        register<IWinStreakBonus>(_holder);
        var requester = register<IBirdieBountyDataRequester>(new BirdieBountyDataRequester());
        services.registerService<IBirdieBountyExpirationMonitor>(
            addContext(BirdieBountyExpirationMonitor.NAME, new BirdieBountyExpirationMonitor()));
        requester.onDataReceived += onDataReceived;
        get<IEventsStatusRequester>().onDataRecieved += letEndedEditionGo;

        addContext(BirdieBountyBonusPanelContext.NAME, new BirdieBountyBonusPanelContext());
        var context = addContext(BirdieBountyContext.NAME, new BirdieBountyContext(getPopupManager, GameSession.getModel()));
        var stats = addContext(BirdStatsContext.NAME, new BirdStatsContext(context.eventOpenedManually, BirdieBountyData.maxWinInARow));
        // The screens are subscribed before note, so they hear of a new state while the saved
        // record still has the old position.
        _holder.onDataChanged += context.setEarlyBirdData;
        _holder.onDataChanged += data => stats.wins = data.winsCount;
        _holder.onDataChanged += note;

        var controller = register<IBirdieBountyController>(new BirdieBountyController(context, getPopupManager));
        flows.add(() => new BirdieBountyIntroFlowCondition(flows.create<BirdieBountyRewardFlowCondition>()));
        flows.add(() => new BirdieBountyPenaltyFlow(getPopupManager, context));
        flows.add(() => new BirdieBountyStreakLostFlow(getPopupManager, context));
        addEvent(new BirdieBountyEvent(services.createWithInjection<BirdieBountyEventReseter>));
        if (services.hasService<IBirdieBountyBonusSpawnerController>())
            return;
        // The level controller and the session are handed over as functions, so they are looked up
        // when the spawner needs them and not while composing.
        var spawner = new BirdieBountyBonusSpawner(get<ILevelController>, new BonusSpawnerRules(), static () => GameSession.Instance!);
        register<IBirdieBountyBonusSpawnerController>(
            new BirdieBountyBonusSpawnerController(controller, get<IEventsDataHolder>(), spawner, get<IEventManager>()));
    }

    /// <summary>
    /// While the feature is locked, a reply is replaced by the empty state, so the screens show no
    /// event whatever the server says.
    /// </summary>
    private void onDataReceived(BirdieBountyData data) =>
        _holder.setData(get<IFeatureStatusProvider>().isFeatureUnlocked(GameFeatures.BIRDIE_BOUNTY) ? data : BirdieBountyData.Empty);

    /// <summary>Once the player is in another round, the server says nothing more of the last edition.</summary>
    private void letEndedEditionGo(IEnumerable<EventData> events)
    {
        // With edition 7 held, a bounty status of id 8, or one marked completed, empties the
        // holder. A list without any bounty status changes nothing, nor does any list while the
        // held id is -1.
        var held = _holder.getData();
        if (held.isJoined()
            && events.Any(status => status.eventType == GameEventType.BirdieBounty && (status.completed || status.id != held.id)))
            _holder.setData(BirdieBountyData.Empty);
    }

    private void note(BirdieBountyData data)
    {
        var saved = get<IPlayerPersistenceManager>().player.birdieBountyData;
        // Positions of another configuration do not compare with the new ones, so the record is
        // cleared before the streak is looked at. The empty state counts as version 0.
        if (saved.configVersion != data.configVersion)
        {
            saved.clear();
            saved.configVersion = data.configVersion;
        }
        // A streak that is lost began where it was, also for who has not looked at it. A complete one ends otherwise.
        if (data is { available: true, winsCount: 0 } && saved.currentPosition is > 0 and < BirdieBountyData.maxWinInARow)
            saved.prevPosition = saved.currentPosition;
        // Must come after the check above, which needs the old position. With 3 saved and a reply
        // of 0 wins, prevPosition becomes 3 and this writes 0; a second reply of 0 then leaves
        // prevPosition at 3.
        saved.currentPosition = data.winsCount;
    }
}
