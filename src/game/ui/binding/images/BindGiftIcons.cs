namespace Velmora.Game.Ui.Binding.Images;

/// <summary>Shows a row of gifts.</summary>
public sealed class BindGiftIcons : BindView
{
    [Field] private string _key = "";
    [Field] private List<Sprite> _giftIcons = [];
    [Field] private List<Image> _bindIcons = [];

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        var path = getFullPath(_key);
        show(getModel().getRootContext().getValueByPath(path));
        listen(path, show);
    }

    private void show(object? value)
    {
        var gifts = value switch
        {
            null => [],
            IReadOnlyList<GiftIconData> list => list,
            _ => throw Values.mismatch(value, typeof(IReadOnlyList<GiftIconData>), getFullPath(_key), this),
        };
        for (var i = 0; i < _bindIcons.Count; i++)
        {
            var gift = i < gifts.Count ? gifts[i] : GiftIconData.Default;
            _bindIcons[i].sceneObject.setActive(gift.isActive);
            if (gift.giftIconInd >= 0 && gift.giftIconInd < _giftIcons.Count)
                _bindIcons[i].sprite = _giftIcons[gift.giftIconInd];
        }
    }
}
