/*
 * Stores the result of a load under its path, in a dictionary that both Load overloads share, and
 * asks Resources again only after ClearInCache has dropped that path.
 */
namespace Velmora.Game.Core.Ui;

/// <summary>Remembers what was loaded from a path, also that there was nothing.</summary>
public static class CachedResorces
{
    private static readonly Shared<Dictionary<string, object?>> _resourceCache = new(static () => []);

    public static T? Load<T>(string path) where T : class
    {
        if (!_resourceCache.value.TryGetValue(path, out var found))
            _resourceCache.value[path] = found = Resources.load<T>(path);
        // The type is not part of the key, so a path must be requested as a type that its stored
        // object fits; otherwise this cast throws.
        return (T?)found;
    }

    public static object? Load(string path)
    {
        if (!_resourceCache.value.TryGetValue(path, out var found))
            _resourceCache.value[path] = found = Resources.load(path);
        return found;
    }

    public static bool CheckCache(string path) => _resourceCache.value.ContainsKey(path);

    public static void ClearInCache(string path) => _resourceCache.value.Remove(path);
}
