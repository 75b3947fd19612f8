/*
 * Sends the quest's command and turns the reply into an IslandQuestData, which is both announced
 * and returned. The two requestAsync overloads share one path: choose the level, ask, convert,
 * announce. IslandQuestCompositionRoot passes what is announced on to the data holder.
 */
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Timers;
using ActionType = Velmora.Game.Events.Island.GetIslandQuestEventCommand.ActionType;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Game.Events.Island;

/// <inheritdoc cref="IIslandQuestDataRequester"/>
public sealed class IslandQuestDataRequester : EventDataRequester<IslandQuestData>, IIslandQuestDataRequester
{
    /// <summary>
    /// USER_NOT_JOINED still describes a quest, so it gives a state with available true and joined
    /// false. A code other than that and SUCCESS gives Empty, whatever data came along.
    /// </summary>
    public static IslandQuestData createData(GetIslandQuestEventCommand.Response reply) =>
        reply.status_code is not (StatusCode.SUCCESS or StatusCode.USER_NOT_JOINED)
            ? IslandQuestData.Empty
            : new IslandQuestData
            {
                id = reply.data.id,
                available = true,
                cooldown = EventExpirationDataProvider.clamp(reply.data.cooldown),
                timeToNextEvent = reply.data.timeToStartNextEvent,
                isLast = reply.data.isLast,
                joined = reply.status_code == StatusCode.SUCCESS,
                platform = reply.data.platform,
                leaderboard = [.. reply.data.leaderboard],
                complete = reply.data.complete,
                rewardToApply = reply.data.rewardToApply,
            };

    public Task<IslandQuestData> requestAsync(ActionType action) => requestAsync(action, 0);

    /// <summary>
    /// If asking throws, neither the conversion nor the announcement runs, so the state held so far
    /// remains. A reply with a failing status code does get announced, as Empty, and replaces it.
    /// </summary>
    public async Task<IslandQuestData> requestAsync(ActionType action, int debugDelta) =>
        announce(
            createData(
                await ask(new GetIslandQuestEventCommand(deviceId, action, getLevelNumberForCommand(action),
                    debugDelta)
                { onlyAsks = action != ActionType.Join })));

    /// <summary>When a win is reported, the player is at the next level already.</summary>
    private int getLevelNumberForCommand(ActionType action) =>
        action == ActionType.Win ? _levelProgression.getPreviousLevelId().id : _levelProgression.getLevelNumber();
}
