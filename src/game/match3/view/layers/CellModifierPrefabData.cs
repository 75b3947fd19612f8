namespace Velmora.Game.Match3.View.Layers;

/// <summary>The template for the picture of one kind of layered element.</summary>
public sealed class CellModifierPrefabData
{
    [Field] public string name = "";
    [Field] public SceneObject? template;
}
