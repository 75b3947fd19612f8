namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>Makes a bubble higher once its text needs more than twice the room of the text it was designed with.</summary>
public sealed class SpeechBubbleComponent : Component
{
    [Field] private Label text = null!;
    [Field] private Transform speechBuble = null!;

    private float _initialHeight;
    private float _initialTextHeight;
    private (string text, float width) _measured;

    private float textHeight => text.heightFor(text.transform.rect.width);

    protected override void onCreated() => (_initialHeight, _initialTextHeight) = (speechBuble.rect.height, textHeight);

    protected override void onFrame()
    {
        if (_measured == (text.text, text.transform.rect.width))
            return;
        _measured = (text.text, text.transform.rect.width);
        speechBuble.setSize(1, Math.Max(_initialHeight, _initialHeight - _initialTextHeight + textHeight / 2));
    }
}
