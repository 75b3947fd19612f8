using Velmora.Game.Core.Ui;

namespace Velmora.Spare.Core;

/// <summary>Makes objects that are needed in every scene, once for the whole game. No scene has it today.</summary>
public sealed class DontDestroyPoolsInitializer : Component
{
    private static readonly Shared<HashSet<string>> _createdDontDestroyItems = new(static () => []);

    /// <summary>The resource paths of the templates.</summary>
    [Field] private List<string> dontDestroyItems = [];

    protected override void onCreated()
    {
        foreach (var path in dontDestroyItems)
            if (path.Length > 0 && !_createdDontDestroyItems.value.Contains(path))
                create(path);
    }

    private static void create(string path)
    {
        if (CachedResorces.Load<SceneObject>(path) is not { } template)
        {
            Log.error($"DontDestroyPoolsInitializer ERROR Can't find {path} in resources. Check name pls");
            return;
        }
        var created = template.copy();
        created.name = template.name;
        created.survivesSceneChange = true;
        _createdDontDestroyItems.value.Add(path);
    }
}
