using Velmora.Game.Core.Constants;

namespace Velmora.Game.Core.Ui;

/// <summary>Shows and hides an element by its own animation, and lets others wait for that.</summary>
public sealed class UIRevealAnimator : Component
{
    /// <summary>Both animations take at most this long, in seconds.</summary>
    public const float ANIMATION_LENGHT = 0.25f;

    public void show() => get<Animator>()?.setTrigger(GameVisualConstants.SHOW_TRIGGER_KEY);

    public void hide() => get<Animator>()?.setTrigger(GameVisualConstants.HIDE_TRIGGER_KEY);

    public Task showAsync()
    {
        show();
        return Delay.seconds(ANIMATION_LENGHT, FramePhase.Frame, lifetimeToken);
    }

    public Task hideAsync()
    {
        hide();
        return Delay.seconds(ANIMATION_LENGHT, FramePhase.Frame, lifetimeToken);
    }
}
