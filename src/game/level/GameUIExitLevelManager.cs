using Velmora.Game.App.Session;
using Velmora.Game.Events.Island;
using Velmora.Game.Level.Scene;

namespace Velmora.Game.Level;

/// <summary>The exit button of a level. Before the first move it costs nothing to leave.</summary>
public sealed class GameUIExitLevelManager : Component
{
    public void onExitClick()
    {
        if (World.current.find<GameManager>() is not { levelController: { } level } levels)
            return;
        var popups = GameSession.Instance!.getPopupManager();
        popups.getPopup<ExitLevelPopup>(true)?.tryToChangeState(GameSession.getServiceLocator()
            .getService<IslandQuestDataHolder>().getData().isUnderWay());
        if (level.didPlayerMakeFirstMove)
            popups.showPopup<ExitLevelPopup>();
        else
            levels.exitLevel();
    }
}
