namespace Velmora.Game.Core.Ui;

/// <summary>Writes a label letter by letter.</summary>
public sealed class TextRevealEffect : Component
{
    [Field] private Label? text;

    /// <summary>Letters a frame.</summary>
    [Field] private float speedMultiplier = 1.75f;

    /// <summary>Frames before the first letter.</summary>
    [Field] private int framesToWait = 20;

    private Routine? _revealing;

    /// <summary>Begins anew, also in the middle of an earlier run.</summary>
    public void reveal()
    {
        _revealing?.stop();
        if (text == null)
            return;
        text.visibleCharacterLimit = 0;
        _revealing = run(write(text));
    }

    /// <summary>What is broken off shows its whole text.</summary>
    protected override void onDisabled()
    {
        if (_revealing is { isRunning: true } && exists(text))
            text.visibleCharacterLimit = int.MaxValue;
    }

    private IEnumerator<Wait> write(Label label)
    {
        for (var i = 0; i <= framesToWait; i++)
            yield return Wait.frame;
        var total = label.characterCount;
        for (var progress = speedMultiplier; progress < total; progress += speedMultiplier)
        {
            label.visibleCharacterLimit = (int)progress;
            yield return Wait.frame;
        }
        label.visibleCharacterLimit = int.MaxValue;
    }
}
