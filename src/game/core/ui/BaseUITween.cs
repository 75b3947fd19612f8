namespace Velmora.Game.Core.Ui;

/// <summary>A motion that several elements share.</summary>
public abstract class BaseUITween : DataAsset
{
    /// <summary>Asks for the motion's own length.</summary>
    public const float OWN_DURATION = -1;

    /// <param name="rectTransform">What moves.</param>
    /// <param name="complete">Called at the end.</param>
    /// <param name="duration">Seconds; 0 jumps to the end.</param>
    public abstract void playTween(Transform rectTransform, Action? complete, float duration);
}
