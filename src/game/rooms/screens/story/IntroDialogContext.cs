/*
 * Lines up the steps of the introduction as a list of actions, and each press of the button
 * performs the next. The list is built once, from the phrases that the current room has at that
 * time. Its last two steps change the caption and close the popup.
 */
using Velmora.Game.Content.Localization;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>What the two say before a new room is entered: a phrase for each "showDialog", and at last the popup closes.</summary>
public sealed class IntroDialogContext : DialogContext
{
    public const string Name = "introDialog";

    private readonly List<Action> _dialogActions;
    private int _currentDialogAction;

    public IntroDialogContext(ILocalizationManager texts, Func<IPopupManager> getPopupManager, Func<RoomsConfig.Room?> getCurrentRoom)
        : base(texts, getCurrentRoom)
    {
        void caption(string key) => this["buttonText"] = texts.getString(key);

        caption("introDialogCuteAlert");
        (this["leftName"], this["rightName"]) =
            (texts.getString("oriska").ToUpperInvariant(), texts.getString("talvin").ToUpperInvariant());
        // The first step does two things, as the caption changes along with the first phrase.
        _dialogActions = [(() => showLeftDialog(0)) + (Action)(() => caption("introDialogNext")), () => showRightDialog(0)];
        // Second phrases are optional, and a missing one gets no step, so no press is spent on
        // silence. With both there are six steps, with neither four.
        if (hasLeftDialog(1))
            _dialogActions.Add(() => showLeftDialog(1));
        if (hasRightDialog(1))
            _dialogActions.Add(() => showRightDialog(1));
        // No phrase belongs to this step: the bubbles are gone and only the caption changes.
        _dialogActions.Add(() => caption("introDialogStart"));
        _dialogActions.Add(() => getPopupManager().hidePopup<IntroDialogPopup>());
        this["showDialog"] = (Action)performNextAction;
    }

    public void performNextAction()
    {
        hideDialogs();
        // The counter moves on before the action runs, and wraps around: with six steps the
        // seventh press shows the first phrase again.
        _dialogActions[_currentDialogAction++ % _dialogActions.Count]();
    }
}
