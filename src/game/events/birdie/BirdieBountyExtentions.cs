/*
 * Turns the requester's callbacks into tasks and the general event requests into those of the
 * bounty.
 */
using Velmora.Game.Events.Framework.Moments;
using ActionType = Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;

namespace Velmora.Game.Events.Birdie;

/// <summary>The requests of the birdie bounty, to be awaited.</summary>
public static class BirdieBountyExtentions
{
    public static Task<BirdieBountyData> requestAsync(this IBirdieBountyDataRequester requester, ActionType action) =>
        requester.requestAsync(action, 0);

    public static Task<BirdieBountyData> requestAsync(this IBirdieBountyDataRequester requester, ActionType action, int deltaTimeDebug)
    {
        // The callback completes the task, so it must come exactly once. A failed request ends in
        // the empty state and not in an exception, so callers have to look at the data.
        var answered = new TaskCompletionSource<BirdieBountyData>();
        requester.request(action, answered.SetResult, deltaTimeDebug);
        return answered.Task;
    }

    /// <summary>
    /// Whatever is neither a win nor a loss becomes a status question, which leaves the streak
    /// alone.
    /// </summary>
    public static ActionType asBirdieBountyEventType(this EventsDataUpdater.RequestType request) => request switch
    {
        EventsDataUpdater.RequestType.WIN => ActionType.Win,
        EventsDataUpdater.RequestType.LOSE => ActionType.Lose,
        _ => ActionType.Status,
    };
}
