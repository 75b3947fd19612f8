using Velmora.Game.Account.Progress;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Events;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Booster;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Island;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Luck;
using Velmora.Game.Events.Rush;
using Velmora.Game.Events.Seahorse;
using Velmora.Game.Events.Stars;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug;

/// <summary>Lets a tester begin live events again, and shows how the server sees them.</summary>
public sealed partial class DebugContext
{
    private static readonly (string value, GameEventType type)[] _statusLines =
    [
        ("starRushInfo", GameEventType.StarRush),
        ("birdieFeederInfo", GameEventType.BirdieBounty),
        ("islandQuestInfo", GameEventType.IslandQuest),
        ("kittyRiseInfo", GameEventType.KittyRise),
        ("designersCupInfo", GameEventType.DesignersCup),
        ("seahorseInfo", GameEventType.Seahorse),
    ];

    private bool _isReplaced;

    public static async Task clearStarsEvent()
    {
        await service<IStarsEventReseter>().resetAsync();
        service<IStarsEventController>().onStarsEventCleared();
        await requestStatus();
    }

    private void addEvents()
    {
        addSequence("clearStarsEvent", static () => thenLoadRoom(clearStarsEvent()));
        addSequence("nextStarsEvent", static () => thenLoadRoom(nextStarsEvent()));
        addSequence("clearStarRushEvent", clearStarRushEvent);
        addSequence("resetKittyRise", resetKittyRise);
        addSequence("resetSeahorse", resetSeahorse);
        addSequence("resetIslandQuest", resetIslandQuest);
        addSequence("resetDesignersCup", resetDesignersCup);
        addSequence("clearEarlyBird", clearEarlyBird);
        addSequence("resetAllEvents", resetAllEvents);
        addSequence("resetBoosterBonus", resetBoosterBonus);
        addSequence("resetDailyLuck", () => thenLoadRoom(resetDailyLuck()));
        this.setCommand("resetClubQuestJoin", static () => forgetAndLoadRoom(player.clubQuestData.clear));
        this.setCommand("resetClubChallengeJoin", static () => forgetAndLoadRoom(player.clubChallengeData.clear));
        this.setCommand("createGenerator", static () => service<ILimitedTimeGeneratorManager>().createGenerator(0));
        this.setCommand("disableGenerator", static () => service<ILimitedTimeGeneratorManager>().disableGenerator());
        unregistered += () => _isReplaced = true;
        GameSession.getServiceLocator().waitService<IEventsDataHolder>(followStatus);
    }

    private void followStatus(IEventsDataHolder events)
    {
        if (_isReplaced)
            return;
        events.onDataChanged += showStatus;
        unregistered += () => events.onDataChanged -= showStatus;
        showStatus();

        void showStatus()
        {
            foreach (var (value, type) in _statusLines)
                this[value] = describe(events.getEventData(type));
        }
    }

    private static string describe(EventData data) =>
        $"{paint("available", data.available)} {paint("joined", data.joined)} \n {paint("activated", data.activated)} {paint("completed", data.completed)} id:{data.id}";

    private static string paint(string word, bool isTrue) => $"<color={(isTrue ? "green" : "red")}>{word}</color>";

    private static Task requestStatus() => service<IEventsStatusRequester>().requestAsync();

    private static async Task thenLoadRoom(Task sequence)
    {
        await sequence;
        loadRoom();
    }

    private static void forgetAndLoadRoom(Action clear)
    {
        clear();
        loadRoom();
    }

    private static async Task nextStarsEvent()
    {
        // Only one of the two runs at a time, so the other's refusal is no failure.
        await service<ICommandSender>().sendCommandAsync(new NextStarsSubEventCommand(deviceId, StarsEventType.STARS_EVENT_FOR_BEGINNERS));
        await service<ICommandSender>().sendCommandAsync(new NextStarsSubEventCommand(deviceId, StarsEventType.STARS_EVENT));
        await service<IStarsEventDataRequester>().requestAsync();
    }

    private static async Task clearStarRushEvent()
    {
        await service<IStarRushDataRequester>().resetAsync();
        await requestStatus();
    }

    private static Task resetAllEvents() =>
        Task.WhenAll(clearStarRushEvent(), clearEarlyBird(), resetDesignersCup(), resetIslandQuest(), resetKittyRise(), resetSeahorse());

    /// <summary>An event that doesn't run for the player is as good as reset.</summary>
    private static Task askToReset(BaseServerCommand command) =>
        service<ICommandSender>().askAsync<BaseResponse>(command, ClientServerAPICodes.StatusCode.ACTION_IS_NOT_AVAILABLE);

    private static async Task clearEarlyBird()
    {
        await askToReset(new ResetBirdieBountyCommand(deviceId));
        await requestStatus();
        player.birdieBountyData.clear();
        service<IBirdieBountyDataSetter>().setData(BirdieBountyData.Empty);
    }

    private static async Task resetBoosterBonus()
    {
        await askToReset(new ResetBoosterBonusCommand(deviceId));
        service<IBoosterBonusController>().requestData();
    }

    private Task resetDailyLuck()
    {
        service<IDailyLuckController>().setTimeToNextRequest(0);
        return ask(new SetDailyLuckProgressCommand(deviceId, numberOf(this["dailyLuckDays"] as string)));
    }

    private static async Task resetSeahorse()
    {
        await askToReset(new ResetSeahorseEventCommand(deviceId));
        service<ISeahorseDataSetter>().setData(SeahorseData.Empty);
        service<ISeahorseRaceUserDataProvider>().reset();
        await requestStatus();
    }

    private static Task resetKittyRise() => GameSession.getServiceLocator().createWithInjection<KittyRiseEventReseter>().reset();

    private static Task resetIslandQuest() => GameSession.getServiceLocator().createWithInjection<IslandQuestEventReseter>().reset();

    private static Task resetDesignersCup() => GameSession.getServiceLocator().createWithInjection<DesignersCupEventReseter>().resetAsync();
}
