/*
 * Backs the cup's popup and icon with named values and button commands. Buttons either switch the
 * page here or raise an event for whoever subscribes, so claiming and finishing are decided
 * elsewhere. The data arrives through fill, and the show methods choose the page and open the
 * popup.
 */
using Velmora.Game.Core.Constants;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Cup.Screens;

/// <summary>The cup's flags, the page of its popup and the commands of its buttons.</summary>
public sealed class DesignersCupContext : DataContext
{
    public const string NAME = "designersCup";

    private readonly Func<IPopupManager> _getPopupManager;

    public DesignersCupContext(Func<IPopupManager> getPopupManager)
    {
        _getPopupManager = getPopupManager;
        this["playGameNow"] = (Action)playGameNow;
        // The event is read at the press, so subscribers added after construction are heard, and a
        // press without any does nothing.
        this["pressIconBtn"] = () => onPressIcon?.Invoke();
        this["pressStartBtn"] = () => setState(DesignersCupState.Leaderboard);
        this["showInfo"] = () => setState(DesignersCupState.Intro);
        this["claimReward"] = () => onClaimReward?.Invoke();
        this["finishEventIfEnded"] = () => onFinishEventIfEnded?.Invoke();
        // Gives the flags a value before the first fill.
        this["available"] = this["joined"] = this["hasReward"] = false;
        setState(DesignersCupState.Leaderboard);
    }

    public event Action? onClaimReward;

    public event Action? onPressIcon;

    public event Action? onFinishEventIfEnded;

    public void fill(DesignersCupData data)
    {
        this["available"] = data.available;
        // An available cup counts as joined; there is no separate flag for it.
        this["joined"] = data.available;
        // Never shows less than one cup: 0 becomes 1, while 3 stays 3.
        this["cups"] = Math.Max(1, data.cups);
        this["hasReward"] = data.hasReward;
    }

    public void setState(DesignersCupState state) => this["state"] = state;

    public DesignersCupPopup? showJoinPopup() => show(DesignersCupState.Intro);

    public DesignersCupPopup? showPopupWithLeaderboardState() => show(DesignersCupState.Leaderboard);

    public DesignersCupPopup? closePopup() => _getPopupManager().hideIfOpen<DesignersCupPopup>();

    public void setAppearAfterWinPopupTrigger()
    {
        this["popupResetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
        this["popupSetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
    }

    private DesignersCupPopup? show(DesignersCupState state)
    {
        // Set before the popup is shown, so that it opens on the right page.
        setState(state);
        return _getPopupManager().showPopup<DesignersCupPopup>();
    }

    private void playGameNow()
    {
        // Closing is started but not awaited; without a model the popup still closes and no
        // command runs.
        closePopup();
        model?.runCommand(PlayWithEvents.COMMAND);
    }
}
