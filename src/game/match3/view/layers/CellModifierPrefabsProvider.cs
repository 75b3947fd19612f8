/*
 * Maps the name of an element to the template of its picture. onLoaded fills the map once from the
 * element table and then from the asset's own list, and getPrefab only looks names up in it.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.View.Layers;

/// <inheritdoc cref="ICellModifierPrefabsProvider"/>
public sealed class CellModifierPrefabsProvider : DataAsset, ICellModifierPrefabsProvider
{
    private readonly Dictionary<string, SceneObject> _prefabs = [];

    [Field] private List<CellModifierPrefabData> _prefabData = [];

    /// <summary>The game's own list, read when it is first asked for.</summary>
    public static ICellModifierPrefabsProvider instance =>
        Resources.load<CellModifierPrefabsProvider>(DATA_ASSETS_FOLDER + "CellModifiers/CellModifierPrefabsProvider")
        ?? throw new InvalidOperationException("The list of the elements' pictures is missing.");

    /// <summary>Reads it now, so that no level waits for it.</summary>
    public static void load() => _ = instance;

    /// <summary>Where the template of an element lies.</summary>
    public static string getPath(CellModifierTypes type) => "Prefabs/GameScene/Modifiers/" + type.ToString().ToLowerInvariant();

    /// <summary>
    /// Null when nothing was loaded under that name. Keys taken from the element table are in lower
    /// case, and the lookup is case-sensitive.
    /// </summary>
    public SceneObject? getPrefab(string name) => _prefabs.GetValueOrDefault(name);

    protected override void onLoaded()
    {
        foreach (var type in ElementTable.typesWhere(static element => element.picture != ElementPicture.None))
            if (Resources.load<SceneObject>(getPath(type)) is { } template)
                _prefabs[type.ToString().ToLowerInvariant()] = template;
        // Runs second, so that an entry of the list replaces the template found by path, provided
        // that its name is spelled like the key, such as "carpet" for CARPET.
        foreach (var data in _prefabData)
            if (data.template != null)
                _prefabs[data.name] = data.template;
    }
}
