namespace Velmora.Game.Match3.View.Layers;

/// <summary>Names the template for the picture of each layered element.</summary>
public interface ICellModifierPrefabsProvider
{
    /// <summary>The template by the element's name in small letters; null when there is none.</summary>
    SceneObject? getPrefab(string name);
}
