namespace Velmora.Game.Economy.Shop;

/// <summary>Keeps a short row of cards in the middle, and gives a long one arrows for those who don't drag.</summary>
public sealed class ShopShelf : Component
{
    private const float STEP = 828;
    private const float STEP_TIME = 0.35f;
    private const float NEAR_THE_END = 8;

    [Field] private Transform _content = null!;
    [Field] private SceneObject _leftArrow = null!;
    [Field] private SceneObject _rightArrow = null!;

    private float overhang => Math.Max(0, _content.rect.width - transform.rect.width);

    /// <param name="direction">1 shows what stands further right.</param>
    public void scroll(int direction)
    {
        Tween.killAll(_content);
        var x = Math.Clamp(_content.anchoredPosition.X - direction * STEP, -overhang, 0);
        _content.tweenAnchoredPosition(_content.anchoredPosition with { X = x }, STEP_TIME).ease(Ease.OutCubic);
    }

    /// <summary>Lets the shelf begin with a card, or as near to it as there are cards behind it.</summary>
    public void startWith(ShopItemContext card)
    {
        fillWidth();
        for (var i = 0; i < _content.childCount; i++)
            if (_content.child(i) is var column && holds(column, card))
                _content.anchoredPosition =
                    _content.anchoredPosition with { X = Math.Clamp(leftOf(_content.child(0)) - leftOf(column), -overhang, 0) };
    }

    protected override void onEnabled() => _content.anchoredPosition = _content.anchoredPosition with { X = 0 };

    protected override void onFrame()
    {
        fillWidth();
        _leftArrow.setActive(_content.anchoredPosition.X < -NEAR_THE_END);
        _rightArrow.setActive(_content.anchoredPosition.X > NEAR_THE_END - overhang);
    }

    private static float leftOf(Transform column) => column.localPosition.X + column.rect.x;

    private static bool holds(Transform column, ShopItemContext card)
    {
        for (var i = 0; i < column.childCount; i++)
            if (column.child(i).sceneObject.name == card.id)
                return true;
        return column.sceneObject.name == card.id;
    }

    private void fillWidth()
    {
        var size = _content.sceneObject.get<LayoutElement>()!;
        if (size.minWidth != transform.rect.width)
            size.minWidth = transform.rect.width;
    }
}
