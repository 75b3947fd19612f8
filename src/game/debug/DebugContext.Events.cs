/*
 * Registers the commands that reset or advance live events, and keeps a status line for each
 * resettable one. The constructor calls addEvents, which passes the server-bound work to
 * addSequence and the plain device-side steps straight to setCommand. Status lines come by another
 * path: followStatus runs once the IEventsDataHolder is there, writes the lines, and writes them
 * again on each onDataChanged. The unregistered event ends both paths, by setting _isReplaced and
 * by taking the handler off.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Debug.Requests;
using Velmora.Game.Events;
using Velmora.Game.Events.Booster;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Luck;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Debug.DebugActions;

namespace Velmora.Game.Debug;

/// <summary>Lets a tester begin live events again, and shows how the server sees them.</summary>
public sealed partial class DebugContext
{
    /// <summary>
    /// Set when this context is unregistered. The wait for the events' data may still be open then,
    /// and followStatus must not subscribe a context that is gone.
    /// </summary>
    private bool _isReplaced;

    /// <summary>The events that have a button and a line in the testers' panel.</summary>
    internal static IEnumerable<EventProfile> resettable =>
        LiveEvents.profiles.Where(static one => one.places.reset != null).OrderBy(static one => one.places.reset);

    private void addEvents()
    {
        addSequence("clearStarsEvent", static () => thenLoadRoom(reset(GameEventType.StarsEvent)));
        addSequence("nextStarsEvent", static () => thenLoadRoom(nextStarsEvent()));
        // The loop variable is new in each round, so each command keeps its own event type.
        foreach (var one in resettable)
            addSequence(one.resetCommand, () => reset(one.type));
        // The resets start together. One that fails doesn't stop the others, and the failure
        // surfaces when the last has ended.
        addSequence("resetAllEvents", static () =>
            Task.WhenAll(GameSession.service<LiveEvents>().inOrderOf(static places => places.reset).Select(static one => one.resetAsync())));
        addSequence("resetBoosterBonus", resetBoosterBonus);
        addSequence("makeAFakePlayerProgress", APIUtils.makeAFakePlayerProgressForClubQuest);
        addSequence("makeAllFakePlayersProgress", APIUtils.makeAllFakePlayersProgressForClubQuest);
        addSequence("resetDailyLuck", () => thenLoadRoom(resetDailyLuck()));
        this.setCommand("resetClubQuestJoin", static () => forgetAndLoadRoom(player.clubQuestData.clear));
        this.setCommand("resetClubChallengeJoin", static () => forgetAndLoadRoom(player.clubChallengeData.clear));
        this.setCommand("createGenerator", static () => GameSession.service<ILimitedTimeGeneratorManager>().createGenerator(0));
        this.setCommand("disableGenerator", static () => GameSession.service<ILimitedTimeGeneratorManager>().disableGenerator());
        unregistered += () => _isReplaced = true;
        GameSession.getServiceLocator().waitService<IEventsDataHolder>(followStatus);
    }

    private void followStatus(IEventsDataHolder events)
    {
        if (_isReplaced)
            return;
        events.onDataChanged += showStatus;
        // Both uses of the local function share the same captured values and so compare equal,
        // which is why this removal finds the handler. Without it the holder would keep this
        // context alive and go on writing to it.
        unregistered += () => events.onDataChanged -= showStatus;
        // Shows what the holder already has, as the next change may be long in coming.
        showStatus();

        void showStatus()
        {
            foreach (var one in resettable)
                this[one.statusLine] = describe(events.getEventData(one.type));
        }
    }

    private static string describe(EventData data) =>
        $"{paint("available", data.available)} {paint("joined", data.joined)} \n {paint("activated", data.activated)} {paint("completed", data.completed)} id:{data.id}";

    /// <summary>
    /// Wraps the word in a colour tag: "joined" with true becomes
    /// &lt;color=green&gt;joined&lt;/color&gt;.
    /// </summary>
    private static string paint(string word, bool isTrue) => $"<color={(isTrue ? "green" : "red")}>{word}</color>";

    /// <summary>
    /// The sequence has already started when it is handed in. If it fails, the await throws and the
    /// room isn't loaded.
    /// </summary>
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
        await GameSession.service<ICommandSender>().sendCommandAsync(new NextStarsSubEventCommand(deviceId, StarsEventType.STARS_EVENT_FOR_BEGINNERS));
        await GameSession.service<ICommandSender>().sendCommandAsync(new NextStarsSubEventCommand(deviceId, StarsEventType.STARS_EVENT));
        // Asked for last, so that the answer reflects both commands.
        await GameSession.service<IStarsEventDataRequester>().requestAsync();
    }

    private static async Task resetBoosterBonus()
    {
        await GameSession.service<ICommandSender>()
            .askAsync<BaseResponse>(new ResetBoosterBonusCommand(deviceId), ClientServerAPICodes.StatusCode.ACTION_IS_NOT_AVAILABLE);
        GameSession.service<IBoosterBonusController>().requestData();
    }

    /// <summary>
    /// The wait is set to 0 before the server is asked, so it stays 0 even if the command is
    /// refused. Not static, because it reads the typed number of days from this context.
    /// </summary>
    private Task resetDailyLuck()
    {
        GameSession.service<IDailyLuckController>().setTimeToNextRequest(0);
        return ask(new SetDailyLuckProgressCommand(deviceId, numberOf(this["dailyLuckDays"] as string)));
    }
}
