namespace Velmora.Game.Ui.Popups;

/// <summary>Finds the template of a popup: the file that is named after its class, in "Prefabs/Popups" or a feature's own folder.</summary>
public static class PopupTemplates
{
    public const string FOLDER = "Prefabs/Popups";

    private static readonly Shared<ILookup<string, string>> _pathsByName =
        new(static () => Resources.list("Prefabs").ToLookup(static path => path[(path.LastIndexOf('/') + 1)..]));

    /// <summary>The template with a popup of exactly that class on its root, or null.</summary>
    public static SceneObject? find(Type popupType) =>
        load($"{FOLDER}/{popupType.Name}", popupType)
        ?? _pathsByName.value[popupType.Name].Select(path => load(path, popupType)).FirstOrDefault(static template => template != null);

    private static SceneObject? load(string path, Type popupType) =>
        Resources.load<SceneObject>(path) is { } template && template.get(popupType)?.GetType() == popupType ? template : null;
}
