using Velmora.Game.App.Session;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level.Feedback;

/// <summary>Asks how much fun a level was, and reports the answer.</summary>
public sealed class LevelOfFunPopup : UnclosablePopup
{
    public void selectedValue(int selectedFun)
    {
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.LEVEL_FUN_SELECTED, selectedFun);
        hiddingComplete();
        successDispatch();
    }
}
