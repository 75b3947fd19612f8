using System.Numerics;

namespace Velmora.Game.Economy.Shop;

/// <summary>Keeps a short row of cards in the middle, and gives a long one arrows for those who don't drag.</summary>
public sealed class ShopShelf : Component
{
    private const float STEP = 828;
    private const float STEP_TIME = 0.35f;
    private const float NEAR_THE_END = 8;
    private const float MARGIN = 16;

    /// <summary>Cards that miss the window by little become smaller rather than being scrolled.</summary>
    private const float SMALLEST_SCALE = 0.82f;

    [Field] private Transform _content = null!;
    [Field] private SceneObject _leftArrow = null!;
    [Field] private SceneObject _rightArrow = null!;
    [Field] private Transform _cat = null!;

    private float _y;

    private float overhang => Math.Max(0, _content.rect.width * _content.localScale.X - transform.rect.width);

    /// <param name="direction">1 shows what stands further right.</param>
    public void scroll(int direction)
    {
        Tween.killAll(_content);
        var x = Math.Clamp(_content.anchoredPosition.X - direction * STEP, -overhang, 0);
        _content.tweenAnchoredPosition(_content.anchoredPosition with { X = x }, STEP_TIME).ease(Ease.OutCubic);
    }

    protected override void onCreated() => _y = _content.anchoredPosition.Y;

    protected override void onEnabled() => _content.anchoredPosition = _content.anchoredPosition with { X = 0 };

    protected override void onFrame()
    {
        fillWidth();
        _leftArrow.setActive(_content.anchoredPosition.X < -NEAR_THE_END);
        _rightArrow.setActive(_content.anchoredPosition.X > NEAR_THE_END - overhang);
    }

    private static float leftOf(Transform column) => column.localPosition.X + column.rect.x;

    /// <summary>Puts the cards in the middle, or beside the cat where there is room for her.</summary>
    private void fillWidth()
    {
        if (_content.childCount == 0)
            return;
        var last = _content.child(_content.childCount - 1);
        var (wish, window) = (leftOf(last) + last.rect.width - leftOf(_content.child(0)) + 2 * MARGIN, transform.rect.width);
        var scale = window < wish && window >= wish * SMALLEST_SCALE ? window / wish : 1;
        var hasCat = window >= wish + _cat.rect.width;
        _cat.sceneObject.setActive(hasCat);
        var size = _content.sceneObject.get<LayoutElement>()!;
        var width = hasCat ? window - _cat.rect.width : window / scale;
        if (Math.Abs(size.minWidth - width) < 0.5f)
            return;
        size.minWidth = width;
        _content.localScale = new Vector3(scale);
        // They stand on the counter.
        _content.anchoredPosition = _content.anchoredPosition with { Y = _y - (1 - scale) * _content.rect.height / 2 };
    }
}
