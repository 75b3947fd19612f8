namespace Velmora.Game.Ui.Binding;

/// <summary>Points all views of a template at one context, so that the same template can show several. Stands first on the root.</summary>
public sealed class BindRoot : Component
{
    [Field] private string _path = "";

    /// <inheritdoc/>
    protected override void onCreated() => sceneObject.pointViewsAt(_path);
}
