namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>A list whose items look as their type says.</summary>
public sealed class MultiTemplateBindList2 : AbstractBindList
{
    [Field] private string _itemTypeKey = "";
    [Field] private List<KeyValueTemplate> _itemTemplates = [];

    /// <inheritdoc/>
    protected override SceneObject? getTemplate(IDataContext item) =>
        item[_itemTypeKey] is string type ? _itemTemplates.Find(x => x.key == type)?.template : null;
}
