using Velmora.Game.Ui.Binding.Scrolling;

namespace Velmora.Game.Ui.Binding.Getters;

/// <summary>Tells a context how far its list is scrolled.</summary>
public sealed class BindGetScrollPosition : BindGetter
{
    [Field] private bool vertical;

    /// <inheritdoc/>
    protected override Delegate getter() => () => get<ScrollView>()?.getPosition(vertical) ?? 0f;

    /// <inheritdoc/>
    protected override Delegate getterOfNothing() => static () => 0f;
}
