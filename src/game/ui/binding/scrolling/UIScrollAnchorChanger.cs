using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>On a wide screen a list shows the item that is asked for at its left edge.</summary>
public sealed class UIScrollAnchorChanger : Component
{
    [Field] private BindScrollIndexPosition? _binder;

    public void changeToLeft() => _binder?.anchor = Anchor.LEFT;

    public void changeToCenter() => _binder?.anchor = Anchor.CENTER;

    protected override void onCreated()
    {
        if (ScreenUtils.getAspectRatio() == AspectRatio.WIDE)
            changeToLeft();
    }
}
