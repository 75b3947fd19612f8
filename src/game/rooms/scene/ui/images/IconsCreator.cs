using System.Numerics;
using Velmora.Game.App.Scenes;

namespace Velmora.Game.Rooms.Scene.Ui.Images;

/// <inheritdoc cref="IIconsCreator"/>
public sealed class IconsCreator : IIconsCreator
{
    /// <summary>Nothing else stands on it.</summary>
    private const int LAYER = 31;

    private readonly Dictionary<string, Texture> _textures = [];
    private Camera? _camera;

    public IconsCreator(ISceneLoader sceneLoader) => sceneLoader.onSceneLoaded += _ => clear();

    public Texture create(SceneObject obj, int width, int height, Func<string> getHash)
    {
        var key = getHash();
        if (!_textures.TryGetValue(key, out var texture))
            _textures[key] = texture = takeSnapshot(obj, width, height);
        return texture;
    }

    private Texture takeSnapshot(SceneObject obj, int width, int height)
    {
        if (!exists(_camera))
        {
            _camera = new SceneObject("Snapshot Camera").add<Camera>();
            (_camera.enabled, _camera.cullingMask) = (false, 1u << LAYER);
        }
        var areas = obj.getAllInChildren<SpriteRenderer>().Where(part => part.sprite != null).Select(part => part.worldBounds);
        var area = areas.DefaultIfEmpty(new Rect(0, 0, 1, 1)).Aggregate((all, one) => all.union(one));
        _camera.transform.position = new Vector3(area.center, 0);
        _camera.orthographicSize = Math.Max(area.width, area.height) / 2;
        var layer = obj.layer;
        obj.setLayerOfAll(LAYER);
        var texture = _camera.render(width, height);
        obj.setLayerOfAll(layer);
        return texture;
    }

    private void clear()
    {
        foreach (var texture in _textures.Values)
            texture.Dispose();
        _textures.Clear();
    }
}
