using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Popups;

/// <summary>
/// Lets Escape press the button on the same object, when a finger could press it too. On a
/// popup that is still appearing it does so as soon as it has appeared.
/// </summary>
public sealed class EscapeKeyPress : Component
{
    protected override void onEnabled() => RawInput.current.onEvent += onInput;

    protected override void onDisabled() => RawInput.current.onEvent -= onInput;

    private void onInput(InputEvent input)
    {
        // While a text is written, Escape gives up the text.
        if (input is not { kind: InputKind.KeyDown, key: Key.Escape, isRepeat: false } || TextField.edited != null)
            return;
        if (sceneObject.getInParent<BasePopup>() is { isAppearing: true } popup)
            run(pressWhenThere(popup));
        else
            press();
    }

    private IEnumerator<Wait> pressWhenThere(BasePopup popup)
    {
        yield return Wait.until(() => !popup.isAppearing);
        press();
    }

    private void press()
    {
        if (get<Button>() is { isUsable: true } button && !Pointer.isShutOff(sceneObject)
            && Pointer.topmost(transform.getScreenRect().center) == sceneObject)
            button.click.invoke();
    }
}
