using Velmora.Game.Core.Constants;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The base of the contexts whose popup may follow that of a won level.</summary>
public abstract class QuestPopupContext : DataContext
{
    public void setAppearAfterWinPopupTrigger()
    {
        this["popupResetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
        this["popupSetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
    }
}
