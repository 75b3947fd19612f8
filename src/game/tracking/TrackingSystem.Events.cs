/*
 * Turns the game's reports into queued events. raiseEvent handles the reports that need several
 * steps itself and leaves the rest to createEvent, which builds one event from the report's value
 * or from the records in the container. Gains take two routes: the purse collects coins and
 * crystals until a source is named, while applied rewards are reported at once from a record of
 * their own. A win's gains are also kept as deferred events, which sendGainedEvents discards once
 * the usual report has been made.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking;

/// <summary>Which reports become events.</summary>
public sealed partial class TrackingSystem
{
    private TrackingCurrencyData purse => container.currencyData;

    private int levelId => container.session.maxLevelPerSession;

    private int levelVersion => container.session.levelVersion;

    private void raiseEvent(Tracking type, TrackingParam value)
    {
        switch (type)
        {
            case Tracking.LEVEL_COMPLETE:
                sendLevelEvent(LevelStatus.WIN);
                break;
            case Tracking.LEVEL_FAIL:
                sendLevelEvent(LevelStatus.LOSE);
                break;
            case Tracking.LEVEL_EXIT:
                sendLevelEvent(LevelStatus.EXIT);
                break;
            case Tracking.WINFLOW_STARTED:
                // The trigger point's onComplete is bound to deferGainedEvents in
                // registerTriggerpoints.
                _coinsGainedTriggerPoint.onWinflowStarted();
                break;
            case Tracking.WINFLOW_COMPLETE:
                // Sends the win's gains and drops their deferred copies before the trigger point
                // hears that the win flow is over.
                sendGainedEvents(CurrencyGainedSource.LEVEL_COMPLETE);
                _coinsGainedTriggerPoint.onWinflowComplete();
                break;
            case Tracking.CURRENCY_GAINED_SOURCE:
                // A report without a value gives number 0, which is NONE.
                sendGainedEvents(value.AsEnum<CurrencyGainedSource>());
                break;
            case Tracking.PURCHASE_COMPLETED:
                sendPurchaseEvent();
                break;
            case Tracking.BOX_UNLOCKED:
                // Goes to _firebase alone; no event is queued.
                _firebase.sendFABoxUlockEvent(value.ToString());
                break;
            case Tracking.LIVES_CHANGED:
                sendLivesChangedEvent();
                break;
            default:
                // Null means that the type has no arm in createEvent or that FillEvent found
                // nothing to report; either way the report ends here silently.
                if (createEvent(type, value, getSessionId()) is TrackingEvent created)
                    addEvent(created);
                break;
        }
    }

    /// <summary>
    /// Events built from a record pass through FillEvent and may come back null; the others take
    /// all they need in the constructor. As&lt;T&gt; casts to exactly T, so a caller that passes
    /// another type gets an InvalidCastException, while a missing value becomes the default, such
    /// as (0, 0) for ROOM_RATE.
    /// </summary>
    private ITrackingEvent? createEvent(Tracking type, TrackingParam value, int sessionId) => type switch
    {
        Tracking.LEVEL_FUN_SELECTED => new RateEvent(sessionId).FillEvent(container.rateData, 0),
        Tracking.BOX_OPENED => new RoomProgressionEvent(sessionId).FillEvent(container.roomData, 0),
        Tracking.COINS_SPENT => new CoinsSpentEvent(sessionId, levelId, levelVersion, container.roomData).FillEvent(purse, 0),
        Tracking.CRYSTALS_SPENT => new CrystalsSpentEvent(sessionId, levelId, levelVersion).FillEvent(purse, 0),
        Tracking.TICKETS_GAINED => new TicketsGainedEvent(sessionId, levelId, levelVersion).FillEvent(purse, 0),
        Tracking.TICKETS_SPENT => new TicketsSpentEvent(sessionId, levelId, levelVersion, container.roomData).FillEvent(purse, 0),
        Tracking.BONUS_CREDITS_SPENT => new BonusCreditsSpentEvent(sessionId, levelId, levelVersion).FillEvent(purse, 0),
        Tracking.VARIATIVE_ITEM_BOUGHT =>
            new AnimationCreditsSpentEvent(sessionId, levelId, levelVersion, container.roomData).FillEvent(purse, 0),
        Tracking.ROOM_ICON_TAP => new RoomIconTapEvent(sessionId, levelId, levelVersion,
            new RoomIconTapData(container.roomData, value.AsEnum<RoomIconTapEvent.RoomIconType>())).FillEvent(purse, 0),
        Tracking.APPLE_LOGINED => new AppleFbLoginEvent(sessionId).setAppleId(value.ToString()),
        Tracking.FACEBOOK_LOGINED => new AppleFbLoginEvent(sessionId).setFacebookId(value.ToString()),
        Tracking.LOAD_STEP_EXECUTED => new LoadingStepEvent(sessionId, value.As<LoadingStepEventData>()),
        Tracking.SHOP_VISITED => new VisitShopEvent(sessionId, value.As<VisitShopEventData>()),
        Tracking.TAP_LOBBY_ANIMANL_ICON => new TapLobbyAnimalIconEvent(sessionId),
        Tracking.ROOM_RATE => new RoomRateEvent(value.As<(int, int)>().Item1, value.As<(int, int)>().Item2, sessionId),
        Tracking.TAP_UI_ITEM =>
            new TapUIItemEvent(value.ToString(), GameSession.findService<ILevelProgression>()?.getCurrentLevelId(), sessionId),
        Tracking.FIRST_ROOM_SELECTED => new FirstRoomSelectedEvent(value.As<FirstRoomSelectedEventParameters>(), sessionId),
        _ => null,
    };

    /// <summary>
    /// FillEvent fills the event in place, so its answer serves only as yes or no and the same
    /// object is queued.
    /// </summary>
    private void send(TrackingEvent empty, ITrackingData? data)
    {
        if (empty.FillEvent(data, 0) != null)
            addEvent(empty);
    }

    private void sendLevelEvent(LevelStatus status)
    {
        // Without play time or data of a current level there is no event, and the boosters and
        // level data stay untouched.
        if (container.levelData.playTime <= 0 || !container.tryGetCurrentLevelData(out var details))
            return;
        var ended = new LevelEvent(getSessionId(), container.levelData) { levelStatus = status };
        // The boosters go back to their initial values only after the event has been filled, and
        // only if it was sent.
        if (ended.FillEvent(details, details.index) != null)
        {
            _firebase.sendFALevelEvent(details, ended);
            addEvent(ended);
            container.setInitialValuesToBoosters();
        }
        // Runs even when FillEvent had nothing to report, so a later report does not meet this
        // level's data again.
        container.removeCurrentLevelData();
    }

    /// <summary>A level during which the last run ended counts as left.</summary>
    private void handleLevelInteruptionLogic()
    {
        var level = container.levelData;
        // No level is running now, whatever the file says.
        level.levelStarted = false;
        // Only a level marked as suspended while playing is reported; otherwise just the started
        // flag has been cleared.
        if (!level.suspendedDuringPlaying || !container.tryGetCurrentLevelData(out var details))
            return;
        send(new LevelEvent(getSessionId(), level) { levelStatus = LevelStatus.EXIT }, details);
        (level.suspendedDuringPlaying, level.boosterBonusMovesLeft) = (false, null);
        container.setInitialValuesToBoosters();
        // Or a game that is killed before its next pause would report it again.
        saveData();
    }

    private void sendPurchaseEvent()
    {
        // Without the monitor service the purchase point is the default of its type.
        send(new PurchaseEvent(getSessionId(), GameSession.findService<IPurchasePointMonitor>()?.getState() ?? default, levelId, levelVersion),
            container.iapData);
        // Told in any case, even if FillEvent turned the purchase event down.
        _firebase.sendFAPurchaseEvent(container.iapData);
    }

    private void sendLivesChangedEvent()
    {
        if (!container.livesData.hasValuesToTrack())
            return;
        send(new LivesChangedEvent(getSessionId()), container.livesData);
        // Must follow send, which copies the values into the event; otherwise the event would
        // report the cleared ones.
        container.livesData.reset();
    }

    /// <summary>What has been reported is forgotten, or the next gain would name it again.</summary>
    private void sendGainedEvents(CurrencyGainedSource source)
    {
        // Set before the events are filled, because they are filled from the purse. With 50 coins
        // and 0 crystals gained, one coins event goes out and both counts return to 0, so a second
        // call sends nothing.
        purse.currencyGainedSource = source;
        if (purse.coinsGained > 0)
            send(new CoinsGainedEvent(getSessionId(), levelId, levelVersion), purse);
        if (purse.crystalsGained > 0)
            send(new CrystalsGainedEvent(getSessionId(), levelId, levelVersion), purse);
        purse.coinsGained = purse.crystalsGained = 0;
        // Spares a write to the file when no deferred gain exists.
        if (!_deferredEvents.hasEvent(TrackingEventType.COINS_GAINED) && !_deferredEvents.hasEvent(TrackingEventType.CRYSTALS_GAINED))
            return;
        _deferredEvents.removeEvent(TrackingEventType.COINS_GAINED);
        _deferredEvents.removeEvent(TrackingEventType.CRYSTALS_GAINED);
        // Without this the file would still hold the gains just reported, and the next load would
        // bring them back.
        _deferredEvents.save();
    }

    private void onRewardApplied((int id, RewardTypes source, float multiplier) applied)
    {
        // Without the rewards config or a reward of that id, nothing at all is reported.
        if (ReportedGame.config<RewardsConfig>()?.getReward(applied.id) is not { } reward)
            return;
        // Sent for every source, even one that maps to NONE and so gets no gain events below.
        addEvent(new RewardAppliedEvent(getSessionId(), reward, applied.multiplier, applied.source));
        var source = TrackingUtils.getCurrencyGainedSource(applied.source);
        if (source == CurrencyGainedSource.NONE)
            return;
        // A record of its own: a reward may come in the middle of a win whose coins are still to be reported.
        var gain = new TrackingCurrencyData
        {
            currencyGainedSource = source,
            coinsGained = (int)MathF.Round(reward.coins * applied.multiplier),
            crystalsGained = (int)MathF.Round(reward.crystals * applied.multiplier),
            coinsBalance = ReportedGame.balanceOf(CurrencyTypes.COINS),
            crystalsBalance = ReportedGame.balanceOf(CurrencyTypes.CRYSTALS),
        };
        // MathF.Round takes halves to the even number: 25 coins at 0.5 make 12.5 and count as 12,
        // while 1 coin at 0.5 rounds to 0 and sends no event.
        if (gain.coinsGained > 0)
            send(new CoinsGainedEvent(getSessionId(), levelId, levelVersion), gain);
        if (gain.crystalsGained > 0)
            send(new CrystalsGainedEvent(getSessionId(), levelId, levelVersion), gain);
    }

    /// <summary>The player may never come back to see the end of their win.</summary>
    private void deferGainedEvents()
    {
        // The source is fixed here because sendDeferred later queues the events as they were
        // filled now.
        purse.currencyGainedSource = CurrencyGainedSource.LEVEL_COMPLETE;
        foreach (var gained in (TrackingEvent[])[new CoinsGainedEvent(getSessionId(), levelId, levelVersion),
            new CrystalsGainedEvent(getSessionId(), levelId, levelVersion)])
        {
            // The values are copied, so emptying the purse later leaves the deferred events as
            // they are.
            gained.FillEvent(purse, 0);
            // Held in memory only; they reach the disk with the provider's save().
            _deferredEvents.serializeEvent(gained.type, gained);
        }
    }

    /// <summary>
    /// Removes what it sends from memory only; the file follows with the next save().
    /// </summary>
    private void sendDefferedEvents()
    {
        sendDeferred<CoinsGainedEvent>(TrackingEventType.COINS_GAINED);
        sendDeferred<CrystalsGainedEvent>(TrackingEventType.CRYSTALS_GAINED);
    }

    private void sendDeferred<T>(TrackingEventType type) where T : TrackingEvent
    {
        // hasEvent is asked first because deserializeEvent throws when there is nothing. An event
        // of another class is neither sent nor removed.
        if (!_deferredEvents.hasEvent(type) || _deferredEvents.deserializeEvent(type) is not T deferred)
            return;
        addEvent(deferred);
        _deferredEvents.removeEvent(type);
    }
}
