using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Debug.Events;
using Velmora.Game.Debug.Requests;
using Velmora.Game.Events;
using Velmora.Game.Events.Booster;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Luck;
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

    private void addEvents()
    {
        addSequence("clearStarsEvent", static () => thenLoadRoom(EventResets.starsEvent()));
        addSequence("nextStarsEvent", static () => thenLoadRoom(nextStarsEvent()));
        addSequence("clearStarRushEvent", EventResets.starRush);
        addSequence("resetKittyRise", EventResets.kittyRise);
        addSequence("resetSeahorse", EventResets.seahorse);
        addSequence("resetIslandQuest", EventResets.islandQuest);
        addSequence("resetDesignersCup", EventResets.designersCup);
        addSequence("clearEarlyBird", EventResets.birdieBounty);
        addSequence("resetAllEvents", EventResets.all);
        addSequence("resetBoosterBonus", resetBoosterBonus);
        addSequence("makeAFakePlayerProgress", APIUtils.makeAFakePlayerProgressForClubQuest);
        addSequence("makeAllFakePlayersProgress", APIUtils.makeAllFakePlayersProgressForClubQuest);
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

    private static async Task resetBoosterBonus()
    {
        await EventResets.askToReset(new ResetBoosterBonusCommand(deviceId));
        service<IBoosterBonusController>().requestData();
    }

    private Task resetDailyLuck()
    {
        service<IDailyLuckController>().setTimeToNextRequest(0);
        return ask(new SetDailyLuckProgressCommand(deviceId, numberOf(this["dailyLuckDays"] as string)));
    }
}
