namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>A list whose items look as their type says, and which uses its views again and again.</summary>
public sealed class PooledMultiTemplateBindList : AbstractBindList
{
    [Field] private string _itemTypeKey = "";
    [Field] private List<KeyValueTemplate> _itemTemplates = [];

    /// <inheritdoc/>
    protected override SceneObject? getTemplate(IDataContext item) =>
        item[_itemTypeKey] is string type ? _itemTemplates.Find(x => x.key == type)?.pool?.getObject() : null;

    /// <inheritdoc/>
    protected override SceneObject instantiateView(SceneObject template)
    {
        template.initViews();
        return template;
    }

    /// <inheritdoc/>
    protected override void destroyView(SceneObject view)
    {
        if (_itemTemplates.Find(x => x.pool?.hasObject(view) == true)?.pool is { } owner)
            owner.returnObjectToPool(view);
        else
            base.destroyView(view);
    }
}
