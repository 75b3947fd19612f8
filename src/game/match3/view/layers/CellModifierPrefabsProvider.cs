using Velmora.Engine;

namespace Velmora.Game.Match3.View.Layers;

/// <inheritdoc cref="ICellModifierPrefabsProvider"/>
public sealed class CellModifierPrefabsProvider : DataAsset, ICellModifierPrefabsProvider
{
    private readonly Dictionary<string, SceneObject> _prefabs = [];

    [Field] private List<CellModifierPrefabData> _prefabData = [];

    /// <summary>The game's own list, read when it is first asked for.</summary>
    public static ICellModifierPrefabsProvider instance =>
        Resources.load<CellModifierPrefabsProvider>("Scriptable Object Controls/CellModifiers/CellModifierPrefabsProvider")
        ?? throw new InvalidOperationException("The list of the elements' pictures is missing.");

    /// <summary>Reads it now, so that no level waits for it.</summary>
    public static void load() => _ = instance;

    public SceneObject? getPrefab(string name) => _prefabs.GetValueOrDefault(name);

    protected override void onLoaded()
    {
        foreach (var data in _prefabData)
            if (data.template != null)
                _prefabs[data.name] = data.template;
    }
}
