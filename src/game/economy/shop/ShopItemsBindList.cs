/*
 * Makes the scene object for each card from the template of its type, then puts it into a shared
 * holder where its type needs one. What createNewItem returns is the holder, or the card itself if
 * it has none. _openColumn and _isSecondOffer carry the pairing from one call to the next, so
 * cards must come in shelf order.
 */
using System.Numerics;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Lists;
using static Velmora.Game.Economy.Shop.ShopContext;

namespace Velmora.Game.Economy.Shop;

/// <summary>A shelf of the shop. Two square cards share a column, and the first of two offers carries the bunting above both.</summary>
public sealed class ShopItemsBindList : AbstractBindList
{
    [Field] private List<KeyValueTemplate> _itemTemplates = [];
    [Field] private SceneObject _rowHolder = null!;
    [Field] private SceneObject _offerHolder = null!;

    private SceneObject? _openColumn;
    private bool _isSecondOffer;

    protected override SceneObject? getTemplate(IDataContext item) =>
        _itemTemplates.Find(template => template.key == item["type"] as string)?.template;

    protected override SceneObject? createNewItem(IDataContext item)
    {
        // An empty shelf starts the pairing afresh, so no half-filled column is carried over.
        if (transform.childCount == 0)
            (_openColumn, _isSecondOffer) = (null, false);
        if (base.createNewItem(item) is not { } card)
            return null;
        var holder = item["type"] switch
        {
            ShopItemTypes.Small or ShopItemTypes.SeeMore => takeColumn(),
            ShopItemTypes.Offer => takeOfferHolder(),
            _ => null,
        };
        if (holder == null)
            return card;
        card.transform.setParent(holder.transform, false);
        card.transform.anchoredPosition = Vector2.Zero;
        return holder;
    }

    /// <summary>
    /// Of three small cards, the first opens a column, the second fills it and the third opens
    /// another. A tall card in between doesn't close the open one.
    /// </summary>
    private SceneObject takeColumn()
    {
        var column = _openColumn ?? _rowHolder.copy(transform);
        _openColumn = _openColumn == null ? column : null;
        return column;
    }

    private SceneObject? takeOfferHolder()
    {
        _isSecondOffer = !_isSecondOffer;
        return _isSecondOffer ? _offerHolder.copy(transform) : null;
    }
}
