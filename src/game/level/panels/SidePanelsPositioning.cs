using Velmora.Game.Core.Ui;

namespace Velmora.Game.Level.Panels;

/// <summary>Tells how much width a side panel takes.</summary>
public sealed class SidePanelsPositioning : Component
{
    [Field] private Transform? _rectComponent;

    private SafeAreaHorizont _safeAreaHorizonHelp = null!;

    /// <summary>From the edge of the panels' room to the inner edge of the panel.</summary>
    public float sizeInPixels { get; set; }

    public void init()
    {
        _rectComponent ??= transform;
        _safeAreaHorizonHelp = get<SafeAreaHorizont>()!;
        _safeAreaHorizonHelp.forceInit();
    }

    public void checkScaleOnAspectRatio()
    {
        var shift = _rectComponent!.anchoredPosition.X;
        sizeInPixels = _rectComponent.rect.width + (_safeAreaHorizonHelp.isLeftSide ? shift : -shift);
    }

    public void setPanelAnchPositionAndView()
    {
        init();
        checkScaleOnAspectRatio();
    }
}
