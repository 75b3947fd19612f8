namespace Velmora.Game.Events.Flows;

/// <summary>Runs flows so that none can stop those behind it.</summary>
public static class EventFlowExtensions
{
    /// <summary>Goes on exactly once: also when the flow fails as it starts, or says twice that it has ended.</summary>
    public static void executeOnce(this IEventFlow flow, Action next)
    {
        var hasEnded = false;
        try
        {
            flow.execute(end);
        }
        catch (Exception error)
        {
            Log.exception(error, flow.GetType().Name);
            end();
        }

        void end()
        {
            if (hasEnded)
                return;
            hasEnded = true;
            next();
        }
    }

    /// <summary>Ends when the flow has.</summary>
    public static Task executeAsync(this IEventFlow flow)
    {
        var ended = new TaskCompletionSource();
        flow.executeOnce(ended.SetResult);
        return ended.Task;
    }
}
