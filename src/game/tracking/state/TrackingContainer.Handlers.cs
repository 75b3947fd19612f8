/*
 * Binds each tracking id to the change that its value makes in the level, session, currency,
 * purchase, room or lives records. The handle methods fill _handlers by subject, and the two on
 * helpers wrap a handler that takes no value or a typed one. Most handlers set a single field;
 * those that touch several records or depend on the running level have methods of their own. The
 * handlers look the records up when they run, so a record that was replaced is found anew.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events;
using Velmora.Game.Match3.Targets;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Tracking.State;

/// <summary>What each reported value does to the records.</summary>
public sealed partial class TrackingContainer
{
    private void handleLevels()
    {
        // The level record and the session both keep the current level, so the two must be set
        // together here, as with the version below.
        on<int>(Tracking.LEVEL_LOAD, index =>
        {
            levelData.loadLevel(index);
            session.setCurrentLevel(index);
        });
        on<int>(Tracking.LEVEL_VERSION_CHANGED, version => session.setCurrentLevelVersion(levelData.currentLevelVersion = version));
        on(Tracking.LEVEL_START, startLevel);
        on<LevelExitTrackingData>(Tracking.LEVEL_COMPLETE, exit =>
        {
            levelData.finishLevel(exit);
            session.incrementLevelsCompleted(1);
        });
        on<LevelExitTrackingData>(Tracking.LEVEL_FAIL, exit => levelData.finishLevel(exit));
        on<LevelExitTrackingData>(Tracking.LEVEL_EXIT, exit =>
        {
            // Leaving a level that was loaded but not started is no exit for the session. The flag
            // is read before finishLevel works on the record.
            if (levelData.levelStarted)
                session.levelsExit++;
            levelData.finishLevel(exit);
        });
        on<int>(Tracking.LEVEL_INTERRUPED, movesLeft => levelData.interruptLevel(movesLeft));
        // Makes a new record for each rating, taking the level from the level record as it stands.
        on<int>(Tracking.LEVEL_FUN_SELECTED, fun =>
            rateData = new RateData { level = levelData.currentLevel, levelVersion = levelData.currentLevelVersion, funLevel = fun });
        // Sets both the limit and the running total; TOTAL_MOVES_COUNT changes only the total, so
        // movesLimit keeps the parsed number.
        on<int>(Tracking.LEVEL_MOVES_PARSED, moves => levelData.CountOfMoves = levelData.movesLimit = moves);
        on<int>(Tracking.TOTAL_MOVES_COUNT, moves => levelData.CountOfMoves = moves);
        on<int>(Tracking.MOVES_COUNTER_CHANGED, movesLeft => levelData.setMovesLeft(movesLeft));
        on(Tracking.MOVES_BOOSTER, () => levelData.MovesBooster++);
        on(Tracking.NO_MOVES_LEFT, () => levelData.noMovesLeft = true);
        on(Tracking.USE_DEBUG_PANEL, () => levelData.UsedDebugPanelCount++);
        on(Tracking.COMBO_MESSAGE_SHOWN, () => levelData.combos++);
        on<int>(Tracking.PREFAIL_POPUP_SHOWN, notePreFail);
        on<int>(Tracking.BOOSTER_CHARGED, count => levelData.boosterBonusChargeCount = count);
        on<int>(Tracking.BOOSTER_POINTS_CHANGED, points => levelData.boosterBonusPointsCollected = points);
        // The list is made at the first charge, so null means that none was reported.
        on<int>(Tracking.BOOSTER_CHARGED_MOVES_LEFT, movesLeft => (levelData.boosterBonusMovesLeft ??= []).Add(movesLeft));
        // The ids are found by adding the type to the first one, so the members after BOOST_USE_1
        // and IN_GAME_BOOST_USE_1 must be numbered in one run, in the order of the arrays. Each
        // handler keeps its own type.
        foreach (var type in Enumerable.Range(0, BOOSTER_TYPES))
        {
            // Boosters chosen before the level are only marked as used, while those used in the
            // game are counted.
            on(Tracking.BOOST_USE_1 + type, () => levelData.boosters[type] = 1);
            on(Tracking.IN_GAME_BOOST_USE_1 + type, () => levelData.inGameBoosters[type]++);
        }
    }

    private void handleTargets()
    {
        on<Dictionary<int, Target>>(Tracking.LEVEL_START_TARGETS, targets => levelData.setTargets(targets));
        // The ids count goals from 1 and the array from 0. The value is the new total and replaces
        // the old one, despite the name.
        on<int>(Tracking.TARGET_INCREASE_1, count => levelData.targets[0] = count);
        on<int>(Tracking.TARGET_INCREASE_2, count => levelData.targets[1] = count);
        on<int>(Tracking.TARGET_INCREASE_3, count => levelData.targets[2] = count);
        on<float>(Tracking.TARGET_1_PERCENTAGE_CHANGED, share => levelData.target1Percentage = share);
        on<float>(Tracking.TARGET_2_PERCENTAGE_CHANGED, share => levelData.target2Percentage = share);
        on<float>(Tracking.TARGET_3_PERCENTAGE_CHANGED, share => levelData.target3Percentage = share);
        on<int>(Tracking.TARGET1_GOAL, goal => levelData.target1Goal = goal);
        on<int>(Tracking.TARGET2_GOAL, goal => levelData.target2Goal = goal);
        on<int>(Tracking.TARGET3_GOAL, goal => levelData.target3Goal = goal);
        on<int>(Tracking.TARGET1_COUNTER, left => levelData.target1Counter = left);
        on<int>(Tracking.TARGET2_COUNTER, left => levelData.target2Counter = left);
        on<int>(Tracking.TARGET3_COUNTER, left => levelData.target3Counter = left);
    }

    private void handleCurrencies()
    {
        on<int>(Tracking.COINS_SPENT, amount => currencyData.coinsSpent = amount);
        // Coin gains add up, so 50 and then 30 are told as 80; the other amounts keep just the
        // last value.
        on<int>(Tracking.COINS_GAINED, amount => currencyData.coinsGained += amount);
        on<int>(Tracking.COINS_CHANGED, balance => currencyData.coinsBalance = balance);
        // Spending outside a level sets additionalData to null, so a description from an earlier
        // level doesn't stick to it.
        on<int>(Tracking.CRYSTALS_SPENT,
            amount => (currencyData.crystalsSpent, currencyData.additionalData) = (amount, describeRunningLevel()));
        on<int>(Tracking.CRYSTALS_GAINED, amount => currencyData.crystalsGained = amount);
        on<int>(Tracking.CRYSTALS_CHANGED, balance => currencyData.crystalsBalance = balance);
        on<int>(Tracking.TICKETS_SPENT, amount => currencyData.ticketsSpent = amount);
        on<int>(Tracking.TICKETS_GAINED, amount => currencyData.ticketsGained = amount);
        on<int>(Tracking.TICKETS_CHANGED, balance => currencyData.ticketsBalance = balance);
        on<int>(Tracking.BONUS_CREDITS_SPENT, amount => currencyData.bonusCreditsSpent = amount);
        on<int>(Tracking.BONUS_CREDITS_CHANGED, balance => currencyData.bonusCreditsBalance = balance);
        on<int>(Tracking.ANIMATION_CREDITS_SPENT, amount => currencyData.animationCreditsSpent = amount);
        on<int>(Tracking.ANIMATION_CREDITS_CHANGED, balance => currencyData.animationCreditsBalance = balance);
        on<ProductData>(Tracking.PURCHASE_COMPLETED, notePurchase);
        // These three go around the typed helper, because their values are read as an enum or as
        // text.
        _handlers[Tracking.CURRENCY_SPENT_REASON] = value => currencyData.currencySpentReason = value.AsEnum<CurrencySpentReason>();
        _handlers[Tracking.CURRENCY_SPENT_SOURCE] = value => currencyData.source = value.ToString();
        _handlers[Tracking.CURRENCY_GAINED_SOURCE] = value => currencyData.currencyGainedSource = value.AsEnum<CurrencyGainedSource>();
    }

    private void handlePlayer()
    {
        on(Tracking.LOST_LIFE, () => session.incrementLivesSpent(1));
        on<(int, int)>(Tracking.LIVES_CHANGED, noteLives);
        on(Tracking.ENTER_TO_ROOM, () =>
        {
            // Clears the currency record on entering a room, as startLevel does for a level, so
            // amounts are not carried from one into the other.
            currencyData.reset();
            roomData.describeCurrentRoom();
        });
        on<int>(Tracking.BOX_OPENED, count => roomData.openedBoxes = count);
        _handlers[Tracking.BOX_BOUGHT] = value => roomData.boxId = value.ToString();
    }

    private void on(Tracking id, Action handler) => _handlers[id] = _ => handler();

    /// <summary>
    /// The reported value must be convertible to T. Registering an id a second time replaces its
    /// earlier handler.
    /// </summary>
    private void on<T>(Tracking id, Action<T> handler) => _handlers[id] = value => handler(value.As<T>());

    /// <summary>
    /// Currency amounts are cleared before the attempt begins, and the session then counts the
    /// attempt and updates its lives.
    /// </summary>
    private void startLevel()
    {
        currencyData.reset();
        levelData.startLevel();
        session.incrementAttempts(1);
        session.onChangeLives();
    }

    /// <summary>One entry for each offer of moves: a popup that is shown again without a purchase adds none.</summary>
    private void notePreFail(int price)
    {
        // Both counts start level at 0, so the first offer adds an entry and showing it again adds
        // none; after a purchase raises MovesBooster to 1, the next offer adds the second. The
        // entry is what would remain after paying: 50 crystals at a price of 90 give -40.
        if (levelData.preFailCurrencyState.Count == levelData.MovesBooster)
            levelData.preFailCurrencyState.Add(currencyData.crystalsBalance - price);
    }

    private void notePurchase(ProductData product)
    {
        // One description decides both the place and the level data, so a purchase told as
        // GameScene has its level's state, and one in RoomScene has null. Without an event monitor
        // the active events are null too.
        var level = describeRunningLevel();
        iapData.set(product, level == null ? TrackingIAPData.Source.RoomScene : TrackingIAPData.Source.GameScene, level,
            GameSession.findService<IActiveEventMonitor>()?.getActiveEvents());
    }

    private void noteLives((int current, int previous) lives)
    {
        // Until getLives is supplied, a report of lives changes nothing.
        if (getLives == null)
            return;
        session.onChangeLives();
        livesData.lives = userData.lives = lives.current;
        // Going from 5 lives to 3 notes 2 as spent, and from 3 to 5 notes 2 as recovered. Equal
        // numbers note neither.
        if (lives.current > lives.previous)
            livesData.livesRecovered = lives.current - lives.previous;
        else if (lives.current < lives.previous)
            livesData.livesSpent = lives.previous - lives.current;
    }

    /// <summary>
    /// Null when isLevelStarted is not supplied or answers false; callers take that to mean that no
    /// level is running.
    /// </summary>
    private PurchaseEventAdditionalData? describeRunningLevel() =>
        isLevelStarted?.Invoke() == true ? PurchaseEventAdditionalData.of(levelData) : null;
}
