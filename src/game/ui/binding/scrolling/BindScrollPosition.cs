/*
 * Sets the scroll view beside it to the bound share, along the horizontal axis if that is switched
 * on, otherwise the vertical.
 */
using System.Numerics;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>Scrolls a list to a share of its length.</summary>
public sealed class BindScrollPosition : BindValue<float>
{
    [Field] private bool _logDebugData;

    /// <inheritdoc/>
    public override void init()
    {
        if (_logDebugData && get<ScrollView>() is { } view)
        {
            // Removed first, so that a repeated init doesn't log each change twice.
            view.changed.remove(log);
            view.changed.add(log);
        }
        base.init();
    }

    /// <inheritdoc/>
    protected override void show(float value)
    {
        if (get<ScrollView>() is { } view)
            view.setPosition(!view.horizontal, value);
    }

    private void log(Vector2 position) => Log.error($"{(get<ScrollView>()!.horizontal ? position.X : position.Y)}");
}
