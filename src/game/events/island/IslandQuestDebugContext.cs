/*
 * Lets testers simulate wins and losses, read the quest's state and reset it. A simulated result
 * is sent to the server like a real one, and the texts and numbers come from the data holder that
 * the reply has updated. The base class is given the requests, descriptions and flows through
 * overrides.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Island.Flows;
using Velmora.Game.Events.Island.Screens;
using static Velmora.Game.Events.Island.GetIslandQuestEventCommand;

namespace Velmora.Game.Events.Island;

/// <summary>The testers' screen of the island quest.</summary>
public sealed class IslandQuestDebugContext : BaseEventDebugContext
{
    public const string NAME = "islandQuestDebug";

    [InjectFromServiceLocator] private readonly IIslandQuestDataRequester _iqDataRequester = null!;
    [InjectFromServiceLocator] private readonly IslandQuestDataHolder _iqDataHolder = null!;

    public IslandQuestDebugContext()
        : base(NAME, GameFeatures.ISLAND_QUEST, GameEventType.IslandQuest, IslandQuestIconContext.NAME + ".iconClick") => addJoin();

    protected override int cooldown => data.cooldown;

    protected override int level => data.platform;

    /// <summary>
    /// Read from the holder at each use, since a reply replaces the whole record and a stored copy
    /// would go stale.
    /// </summary>
    private IslandQuestData data => _iqDataHolder.getData();

    /// <summary>
    /// The arms are tried in order, so "NOT JOINED" already implies an available quest and
    /// "EXPIRED" a joined one. The counts leave out the player's own row: 40 participants who
    /// haven't dropped out are shown as 39 left.
    /// </summary>
    protected override string describe() => data switch
    {
        { available: false } => "NOT AVAILABLE",
        { joined: false } => "NOT JOINED",
        { cooldown: < 1 } => "EXPIRED",
        _ => $"ACTIVE\nPlatform: {data.platform}\nNPC with you {data.getPlayersOnPlatform(data.platform) - 1}\nNPC left {data.getPlayersLeft() - 1}",
    };

    /// <summary>What follows is played whatever the server has answered.</summary>
    protected override async Task<bool> request(bool isWin, int debugTimeRewind)
    {
        // Only a reply without an available quest leads to a second request, for the status of the
        // events.
        if (!await requestWithOthers(isWin, debugTimeRewind))
            await eventsStatusRequester.requestAsync();
        return true;
    }

    /// <summary>
    /// The result says whether the reply described a quest, not whether the player takes part: for
    /// somebody who hasn't joined it is true as well.
    /// </summary>
    protected override async Task<bool> requestWithOthers(bool isWin, int debugTimeRewind) =>
        (await _iqDataRequester.requestAsync(isWin ? ActionType.Win : ActionType.Lose, debugTimeRewind)).available;

    protected override async Task reset()
    {
        await base.reset();
        // The holder keeps each replaced state as the previous one, so this comes after the base
        // reset. Cleared earlier, it could be filled again by a replacement during that reset.
        _iqDataHolder.resetPreviousData();
    }

    protected override Task runFlows(bool isWin) => isWin ? runWinFlows() : runLostFlow();

    protected override string getLogValueForMilestone(IEventFlow activeFlow) =>
        activeFlow is IslandQuestMilestoneFlow ? LogItem.MILESTONE : "";
}
