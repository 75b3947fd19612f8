using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Screens;

/// <summary>The base of the contexts whose popup may follow that of a won level.</summary>
public abstract class QuestPopupContext : DataContext
{
    private const string APPEAR_TRIGGER = "AppearAfterWinPopup";

    public void setAppearAfterWinPopupTrigger() => (this["popupResetTrigger"], this["popupSetTrigger"]) = (APPEAR_TRIGGER, APPEAR_TRIGGER);
}
