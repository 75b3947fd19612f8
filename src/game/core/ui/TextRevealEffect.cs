namespace Velmora.Game.Core.Ui;

/// <summary>Writes a label letter by letter.</summary>
public sealed class TextRevealEffect : Component
{
    [Field] private Label? text;

    /// <summary>Letters a frame.</summary>
    [Field] private float speedMultiplier = 1.75f;

    /// <summary>Frames before the first letter.</summary>
    [Field] private int framesToWait = 20;

    /// <summary>The colour of the label meanwhile.</summary>
    [Field] private Color invisibleColor = new(1, 1, 1, 0);

    private Routine? _revealing;

    /// <summary>The label's own colour, while it waits in the other.</summary>
    private Color? _currentColor;

    public bool isWriting => _currentColor != null || text is { visibleCharacterLimit: < int.MaxValue };

    /// <summary>Begins anew, also in the middle of an earlier run.</summary>
    public void reveal()
    {
        breakOff();
        if (text != null)
            _revealing = run(write(text));
    }

    /// <summary>Shows the whole text at once; false when it was whole already.</summary>
    public bool complete()
    {
        var wasWriting = isWriting;
        breakOff();
        return wasWriting;
    }

    protected override void onDisabled() => breakOff();

    private IEnumerator<Wait> write(Label label)
    {
        (_currentColor, label.color) = (label.color, invisibleColor);
        // One frame more, in which a bound text arrives.
        for (var i = 0; i <= framesToWait; i++)
            yield return Wait.frame;
        giveColorBack(label);
        for (var progress = speedMultiplier; progress < label.characterCount; progress += speedMultiplier)
        {
            label.visibleCharacterLimit = (int)progress;
            yield return Wait.frame;
        }
        label.visibleCharacterLimit = int.MaxValue;
    }

    /// <summary>What is broken off shows its whole text.</summary>
    private void breakOff()
    {
        _revealing?.stop();
        if (!exists(text))
            return;
        giveColorBack(text);
        text.visibleCharacterLimit = int.MaxValue;
    }

    private void giveColorBack(Label label)
    {
        label.color = _currentColor ?? label.color;
        _currentColor = null;
    }
}
