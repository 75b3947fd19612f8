namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>A list whose items all look alike.</summary>
public sealed class BindList2 : AbstractBindList
{
    [Field] private SceneObject? _itemTemplate;

    /// <inheritdoc/>
    protected override SceneObject? getTemplate(IDataContext item) => _itemTemplate;
}
