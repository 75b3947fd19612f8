namespace Velmora.Game.Match3.View.Pieces;

/// <summary>
/// What is drawn beside the picture of a piece. It keeps its place before or behind that picture, wherever the piece is sorted to.
/// </summary>
public sealed class AdditionalEntityViewObjects : Component
{
    private List<Drawable>? _renderers;

    /// <summary>All that is drawn below this object, what is switched off too.</summary>
    public List<Drawable> Renderers => _renderers ??= sceneObject.getAllInChildren<Drawable>(true);

    public void changeSortingOrderFor(int diff)
    {
        foreach (var renderer in Renderers)
            renderer.sortingOrder += diff;
    }

    public void setSortingLayer(SortingLayer? layer)
    {
        foreach (var renderer in Renderers)
            renderer.sortingLayer = layer;
    }

    public void remove() => sceneObject.destroy();
}
