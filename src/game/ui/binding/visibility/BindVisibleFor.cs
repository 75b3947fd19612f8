namespace Velmora.Game.Ui.Binding.Visibility;

/// <summary>Shows an object while a number or an enumeration has one of some values, as a page or the open look of its tab.</summary>
public sealed class BindVisibleFor : BindValue<object>
{
    [Field] private List<int> _values = [];
    [Field] private SceneObject? target;

    /// <inheritdoc/>
    protected override void show(object value) => (target ?? sceneObject).setActive(_values.Contains(
        value is int or Enum ? Convert.ToInt32(value, null) : throw Values.mismatch(value, typeof(int), getFullPath(key), this)));
}
