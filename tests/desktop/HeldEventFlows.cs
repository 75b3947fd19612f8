using Velmora.Game.Events;

namespace Velmora.Tests.Desktop;

/// <summary>Events that go on showing a win or a loss in the room until they are let go.</summary>
internal sealed class HeldEventFlows : IGlobalEventFlowHandler
{
    private readonly TaskCompletionSource _end = new();

    public void letGo() => _end.SetResult();

    public Task executePreLevelFlow() => Task.CompletedTask;

    public Task executeWinFlow() => Task.CompletedTask;

    public Task executeLoseFlow() => _end.Task;

    public Task executeReturningRoomAfterWinFlow() => _end.Task;
}
