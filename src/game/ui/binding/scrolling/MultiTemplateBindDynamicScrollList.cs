/*
 * Fills every row of a slot with the same item, then shows only the row whose key equals the
 * item's type.
 */
using Velmora.Game.Ui.Binding.Lists;

namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>A list of any length whose items look as their type says.</summary>
public sealed class MultiTemplateBindDynamicScrollList : AbstractBindDynamicScrollList
{
    [Field] private string _itemTypeKey = "";
    /// <summary>
    /// Keys of entries with a template must differ, since ToDictionary throws on a duplicate.
    /// </summary>
    [Field] private List<KeyValueTemplate> _itemTemplates = [];

    /// <inheritdoc/>
    protected override IReadOnlyDictionary<string, SceneObject> getTemplates() =>
        _itemTemplates.Where(static x => x.template != null).ToDictionary(static x => x.key, static x => x.template!);

    /// <inheritdoc/>
    protected override void show(IDataContext item, DynamicScrollViewMultipleItem slot)
    {
        foreach (var view in slot.items)
        {
            show(item, view.sceneObject);
            view.setVisible(false);
        }
        // If the type isn't a string or no row has that key, all rows stay hidden.
        if (item[_itemTypeKey] is string type)
            slot.getItem(type)?.setVisible(true);
    }
}
