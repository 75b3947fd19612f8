namespace Velmora.Game.Core.Ui;

/// <summary>
/// Takes the colour from the rim of a button's text while the button is switched off, as its picture does with the button.
/// </summary>
public sealed class GreyButtonText : Component
{
    private const string GREY = "buttonGrey";

    private string? _bright;

    protected override void onCreated()
    {
        var button = get<Button>()!;
        button.onStateChanged += show;
        show(button.state);
    }

    private void show(ControlState state)
    {
        if (get<Button>()?.content?.sceneObject.get<Label>() is not { } label || state == ControlState.Disabled == (_bright != null))
            return;
        (_bright, label.style) = _bright == null ? (label.style, GREY) : (null, _bright);
    }
}
