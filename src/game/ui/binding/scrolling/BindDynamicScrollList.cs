namespace Velmora.Game.Ui.Binding.Scrolling;

/// <summary>A list of any length whose items all look alike.</summary>
public sealed class BindDynamicScrollList : AbstractBindDynamicScrollList
{
    [Field] private SceneObject? _itemTemplate;

    /// <inheritdoc/>
    protected override IReadOnlyDictionary<string, SceneObject> getTemplates() =>
        _itemTemplate == null ? [] : new Dictionary<string, SceneObject> { [_itemTemplate.name] = _itemTemplate };
}
