namespace Velmora.Game.Core.Ui;

/// <summary>Lets what is tapped give way under the finger.</summary>
public static class TapResponseAnimation
{
    public const float SCALE_DOWN_VALUE = 0.8f;
    public const float SCALE_DURATION = 0.125f;

    public static void play(Transform transform) =>
        transform.tweenScale(SCALE_DOWN_VALUE, SCALE_DURATION).onComplete(() => transform.tweenScale(1, SCALE_DURATION));
}
