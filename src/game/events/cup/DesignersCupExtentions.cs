/*
 * Turns the requester's callback into a task, and maps the framework's request types to the cup's
 * actions, where whatever is not a win only asks for the status.
 */
using Velmora.Game.Events.Framework.Moments;

namespace Velmora.Game.Events.Cup;

/// <summary>The requests of the cup, to be awaited.</summary>
public static class DesignersCupExtentions
{
    public static Task<DesignersCupData> requestAsync(
        this IDesignersCupDataRequester requester, GetDesignersCupEventCommand.ActionType action) =>
        requester.requestAsync(action, 0);

    public static Task<DesignersCupData> requestAsync(
        this IDesignersCupDataRequester requester, GetDesignersCupEventCommand.ActionType action, int deltaTimeDebug)
    {
        var answered = new TaskCompletionSource<DesignersCupData>();
        // SetResult throws when called twice, so the requester must complete each request once. A
        // failed request has no exception here: it arrives as the empty state. Code awaiting the
        // task may run inside this callback.
        requester.request(action, answered.SetResult, deltaTimeDebug);
        return answered.Task;
    }

    /// <summary>The cup doesn't count losses.</summary>
    public static GetDesignersCupEventCommand.ActionType asDesignersCupEventType(this EventsDataUpdater.RequestType request) =>
        request == EventsDataUpdater.RequestType.WIN
            ? GetDesignersCupEventCommand.ActionType.LevelWin
            : GetDesignersCupEventCommand.ActionType.Status;
}
