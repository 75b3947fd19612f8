namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Lets a screen's context move an item of a list to another place.</summary>
public sealed class BindScrollItemMover : BindMover
{
    [Field] private string _needToMoveScroll = "";

    /// <inheritdoc/>
    protected override void setDuration(float seconds)
    {
        if (get<ScrollItemMover>() is { } mover)
            mover.moveDuration = seconds;
    }

    /// <inheritdoc/>
    protected override void move(int from, int to, Action onComplete) =>
        get<ScrollItemMover>()?.changePositionTo(from, to, read(_needToMoveScroll, true), onComplete);

    /// <inheritdoc/>
    protected override void setScrollEnabled(bool isEnabled) => get<ScrollItemMover>()?.setScrollEnabled(isEnabled);
}
