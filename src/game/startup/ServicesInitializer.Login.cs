/*
 * Starts the login and, when the first one completes, runs the steps that need the player. Step 22
 * of the second phase passes startPlayerDataSyncAtStart on as a callback; it subscribes
 * onAuthCompleteAtStart, which settles the clock, runs the table and takes itself off again. Later
 * connections use startPlayerDataSync, which logs in without repeating the phase. Many steps only
 * hand the registry to a composition root, which does the registering for its own feature.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Progress;
using Velmora.Game.Clubs.Challenge;
using Velmora.Game.Clubs.Quest;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Booster;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Seahorse;
using Velmora.Game.Events.Stars;
using Velmora.Game.Inbox;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Screens.Rating;
using Velmora.Game.Settings.Rating;

namespace Velmora.Game.Startup;

/// <summary>The login, and the third phase: what needs to know the player.</summary>
public sealed partial class ServicesInitializer
{
    /// <summary>
    /// Step 3 gets the IAsyncLevelDownloader that step 2 registers, so their order matters. Step 12
    /// only leaves a wait, and the IProgressReseter is created once IStarsEventReseter exists. Step
    /// 18 joins two actions with +, which run from left to right as one step.
    /// </summary>
    private StartupPhase afterLogin => new("login")
    {
        { 0, startLives },
        { 1, () => LevelServices.register(_services) },
        { 2, registerLevelDownloads },
        { 3, register<ILevelsActualizer>(() => new LevelsActualizer(get<IAsyncLevelDownloader>(), get<ICommandReceiver>())) },
        { 6, register<ILevelRewardProvider>(() => new LevelRewardProvider(get<ILevelInfoProvider>(), get<ILevelProgression>())) },
        { 7, register<IBoosterLocker>(() => new BoosterLocker(get<ILevelProgression>(), get<IConfigProvider>())) },
        { 8, register<IUnlimitedBoostersManager>(
            () => new UnlimitedBoostersManager(get<ITimerManager>(), get<IPlayerPersistenceManager>(), static () => PlayerTime.now)) },
        { 10, () => RewardSystemsCompositionRoot.compose(_services) },
        { 12, () =>
            _services.waitService<IStarsEventReseter>(_ => register<IProgressReseter>(_services.createWithInjection<ProgressReseter>)()) },
        { 13, compose<EventsDataCompositionRoot>() },
        { 14, compose<BirdieBountyCompositionRoot>() },
        { 15, compose<KittyRiseCompositionRoot>() },
        { 16, compose<InboxCompositionRoot>() },
        { 17, compose<DesignersCupCompositionRoot>() },
        { 18, compose<ClubQuestsCompositionRoot>() + compose<ClubChallengeCompositionRoot>() },
        { 19, compose<SeahorseCompositionRoot>() },
        { 20, compose<IslandQuestCompositionRoot>() },
        { 21, compose<StarRushCompositionRoot>() },
        { 22, compose<EventFlowHandlerCompositionRoot>() },
        { 23, compose<StarsEventCompositionRoot>() },
        { 24, () => EventCompositionRoot.composeOthers(_services) },
        { 25, register<IActiveEventMonitor>(_services.createWithInjection<ActiveEventMonitor>) },
        { 26, () => new ImagePreloaderCompositionRoot(session).compose(_services) },
        { 27, compose<BoosterBonusCompositionRoot>() },
        { 28, compose<RateGameCompositionRoot>() },
        { 29, () => new RoomRateCompositionRoot().compose(_services) },
        { 30, compose<EventSelectionCompositionRoot>() },
        { 31, compose<GeneratorCompositionRoot>() },
    };

    /// <summary>
    /// The root is created when the step runs, not when the table is built. One that takes
    /// arguments, like ImagePreloaderCompositionRoot, doesn't meet the new() constraint and is
    /// written out in the table.
    /// </summary>
    private Action compose<TRoot>() where TRoot : ICompositionRoot, new() => () => new TRoot().compose(_services);

    private void startPlayerDataSyncAtStart()
    {
        // Subscribed before startAuth, so that even an immediate answer finds the handler.
        get<IClientServerAPI>().onAuthComplete += onAuthCompleteAtStart;
        get<IClientServerAPI>().startAuth();
    }

    /// <summary>
    /// The result isn't examined: the phase runs whatever it says.
    /// </summary>
    private void onAuthCompleteAtStart(string result)
    {
        // A server that keeps silent doesn't keep the player from playing, by the device's clock until it speaks.
        if (!PlayerTime.isKnown)
            PlayerTime.followServer(TimeUtils.getUnixTimestamp);
        // Comes after the clock has been settled above and before the steps, which may already ask
        // for the player's time.
        get<IPlayerPersistenceManager>().followClock();
        afterLogin.run();
        var api = get<IClientServerAPI>();
        // Removes only this handler, so that the next login doesn't run the phase again.
        // Subtracting the last handler gives null, and the ! merely quiets the compiler about it.
        api.onAuthComplete = (api.onAuthComplete - onAuthCompleteAtStart)!;
    }

    /// <summary>Logs in again after a lost connection.</summary>
    private void startPlayerDataSync() => get<IClientServerAPI>().startAuth();

    private void startLives()
    {
        // Lives are registered in the second phase but start counting on the player only here;
        // without a manager the step does nothing.
        if (_services.hasService<ILivesManager>())
            get<ILivesManager>().start();
    }

    private void registerLevelDownloads()
    {
        if (_services.hasService<ILevelsDownloader>())
            return;
        var single = new AsyncLevelDownloader(get<ICommandSender>(), get<IDeviceIdentifierProvider>(),
            get<IAsyncLevelPersistenceManager>(), get<ICachedLevelPersistenceMetadata>());
        // The same single downloader is registered here and used inside the optimized one, so both
        // work through one object.
        _services.registerService<IAsyncLevelDownloader>(single);
        var downloader = new LevelsDownloaderOptimized(single, get<ILevelProgression>());
        // This registration ends the waits left by downloadLevels, so the first download can begin
        // from here.
        _services.registerService<ILevelsDownloader>(downloader);
        _services.registerService<ILevelsMonitor>(new LevelsMonitor(downloader));
    }
}
