using Velmora.Game.Events;
using Velmora.Game.Rooms.Screens;

namespace Velmora.Spare.Rooms;

/// <summary>
/// What Play does in the room: a club's challenge may have something to say before the level is offered. The room's
/// button doesn't use it today.
/// </summary>
public sealed class GotoGameBehaviour(
    IActiveEventMonitor activeEventMonitor, RoomUIManager uiManager, IGlobalEventFlowHandler globalEventFlowHandler)
{
    public void gotoGame()
    {
        if (activeEventMonitor.getActiveEvents().Contains(GameEventType.ClubChallenge))
            tellAndGo().forget();
        else
            tryGoToGame();
    }

    public void tryGoToGame() => uiManager.onPlayButtonClicked();

    private async Task tellAndGo()
    {
        await globalEventFlowHandler.executePreLevelFlow();
        if (exists(uiManager))
            tryGoToGame();
    }
}
