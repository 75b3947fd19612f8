namespace Velmora.Game.Events.Flows;

/// <summary>The base of flows that wait. However the work ends, the sequence goes on, once.</summary>
public abstract class AsyncEventFlow : IEventFlow
{
    public void execute(Action next) => runToTheEnd(next).forget();

    /// <summary>The step. It waits for the server and for popups only through <see cref="FlowWaits"/>, which always end.</summary>
    protected abstract Task run();

    private async Task runToTheEnd(Action next)
    {
        try
        {
            await run();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.exception(error, GetType().Name);
        }
        finally
        {
            next();
        }
    }
}
