namespace Velmora.Game.Events;

/// <summary>Lets live events speak up at the fixed moments of play. Each call ends when they have.</summary>
public interface IGlobalEventFlowHandler
{
    Task executePreLevelFlow();

    Task executeWinFlow();

    Task executeLoseFlow();

    Task executeReturningRoomAfterWinFlow();
}
