using Velmora.Engine;

namespace Velmora.Game.Match3.View.Layers;

/// <summary>Names the template for the picture of each layered element.</summary>
public sealed class CellModifierPrefabsProvider : DataAsset
{
    private readonly Dictionary<string, SceneObject> _prefabs = [];

    [Field] private List<CellModifierPrefabData> _prefabData = [];

    /// <summary>The template by the element's name in small letters; null when there is none.</summary>
    public SceneObject? getPrefab(string name) => _prefabs.GetValueOrDefault(name);

    protected override void onLoaded()
    {
        foreach (var data in _prefabData)
            if (data.template != null)
                _prefabs[data.name] = data.template;
    }
}
