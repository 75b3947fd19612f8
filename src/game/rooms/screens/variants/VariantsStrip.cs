namespace Velmora.Game.Rooms.Screens.Variants;

/// <summary>The chooser as it lies at one edge of the screen.</summary>
public sealed class VariantsStrip : Component
{
    [Field] public Button applyButton = null!;

    [Field] private GridGroup _variantsArea = null!;
    [Field] private Transform _background = null!;
    [Field] private Label _title = null!;

    public Transform transformOfIcons => _variantsArea.transform;

    /// <summary>Makes it as wide as so many icons need, and its background a share of that.</summary>
    public void fit(int count, float shareOfBackground, string title)
    {
        var width = _variantsArea.padding.sum(0) + (_variantsArea.cellSize.X + _variantsArea.spacing.X) * count;
        transformOfIcons.setSize(0, width);
        _background.setSize(0, width * shareOfBackground);
        _title.text = title;
        get<CanvasGroup>()!.alpha = 1;
    }

    /// <summary>Fades out for the offer of a variant, which comes in its place, and back.</summary>
    public void makeWay(bool isAway)
    {
        var group = get<CanvasGroup>()!;
        Tween.killAll(group);
        group.tweenAlpha(isAway ? 0 : 1, 0.2f);
    }
}
