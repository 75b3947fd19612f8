namespace Velmora.Game.Ui.Binding.Lists;

/// <summary>A list whose items all look alike, built one view in each frame.</summary>
public sealed class BindListOptimized : BaseBindList
{
    [Field] private SceneObject? _itemTemplate;

    /// <inheritdoc/>
    protected override SceneObject? getTemplate(IDataContext item) => _itemTemplate;
}
