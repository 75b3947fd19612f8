namespace Velmora.Game.Events;

/// <summary>Stands where there are no live events: nobody has anything to say.</summary>
public sealed class NoEventFlows : IGlobalEventFlowHandler
{
    public Task executePreLevelFlow() => Task.CompletedTask;

    public Task executeWinFlow() => Task.CompletedTask;

    public Task executeLoseFlow() => Task.CompletedTask;

    public Task executeReturningRoomAfterWinFlow() => Task.CompletedTask;
}
