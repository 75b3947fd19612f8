namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Lets a screen's context make a list glide from one item to another.</summary>
public sealed class BindScrollMover : BindMover
{
    /// <inheritdoc/>
    protected override void setDuration(float seconds)
    {
        if (get<ScrollMover>() is { } mover)
            mover.moveDuration = seconds;
    }

    /// <inheritdoc/>
    protected override void move(int from, int to, Action onComplete) => get<ScrollMover>()?.move(from, to, onComplete);

    /// <inheritdoc/>
    protected override void setScrollEnabled(bool isEnabled) => get<ScrollMover>()?.setScrollEnabled(isEnabled);
}
