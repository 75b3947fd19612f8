namespace Velmora.Game.Match3.View.Flights;

/// <summary>Takes all that is below it out of sight when the win is skipped, whatever it is still doing. Needs a <see cref="CanvasGroup"/>.</summary>
public sealed class FadeOnSkip : Component
{
    private const float FADE_TIME = 0.25f;

    private CanvasGroup group => get<CanvasGroup>()!;

    public void fadeOut() => group.tweenAlpha(0, FADE_TIME).ease(Ease.InOutSine);

    public void show()
    {
        Tween.killAll(group);
        group.alpha = 1;
    }
}
