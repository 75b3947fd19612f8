using System.Globalization;
using SkiaSharp;
using Velmora.Game.Core.Constants;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View;

/// <summary>
/// Gives out the pictures and effects of the match-3 field. Each is known by its name alone, so a name must not be used in
/// two folders.
/// </summary>
public sealed class GFXLoader(bool useCache)
{
    private static readonly Shared<GFXLoader> _instance = new(() => new GFXLoader(true));

    private static readonly string[] _commonEffects =
    [
        "jet_trail_effect", "glider_blast_effect", "bonus_appear_effect", "rainbow_destroy_effect", "_gem_appear_effect",
        "_appear_effect", "rainbow_gem_blast_effect",
    ];

    private readonly Dictionary<string, Sprite> _cellTextureCache = [];
    private readonly Dictionary<string, Sprite> _entityTextureCache = [];
    private readonly Dictionary<string, SceneObject> _effectsCache = [];
    private readonly bool _useCache = useCache;
    private bool _preinitedTextures;

    /// <summary>The running game's loader.</summary>
    public static GFXLoader instance => _instance.value;

    /// <summary>Loads what nearly every level shows, so that its first match doesn't wait for it.</summary>
    public void preinitEffects()
    {
        if (_preinitedTextures)
            return;
        foreach (var name in _commonEffects)
            loadEffectByName(ApplicationConstants.TEMPLATE_EFFECTS_PATH, name, true);
        _preinitedTextures = true;
    }

    /// <summary>The template of an effect, null when there is none.</summary>
    public SceneObject? loadEffectByName(string path, string name, bool needCache) =>
        find(_effectsCache, name, needCache, () => Resources.load<SceneObject>(path + name));

    /// <summary>A picture of a piece or of anything else, null when there is none.</summary>
    public Sprite? loadGfxByName(string path, string name, bool isEntity) =>
        find(isEntity ? _entityTextureCache : _cellTextureCache, name, true, () => Resources.load<Sprite>(path + name));

    /// <summary>A picture out of an atlas, null when there is none.</summary>
    public Sprite? loadGfxByNameFromAtlas(string atlasPath, string name, bool isEntity) =>
        find(isEntity ? _entityTextureCache : _cellTextureCache, name + "_atl", true, () => Sprites.load(atlasPath, name));

    /// <summary>One material for each name, null where there is none.</summary>
    public Material?[] loadMaterialByName(string path, string[] names) =>
        [.. names.Select(name => Resources.load<Material>(path + name))];

    public Dictionary<string, AnimatorController?> loadAnimationControllersByName(string path, string[] names) =>
        names.ToDictionary(name => name, name => loadAnimationControllerByName(path, name));

    public AnimatorController? loadAnimationControllerByName(string path, string name) =>
        Resources.load<AnimatorController>(path + name);

    /// <summary>The name of a gem's picture.</summary>
    public static string getSpriteName(GemColors subtype, bool isEmpty) =>
        isEmpty ? "entity_empty" : "entity_1" + ((int)subtype).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Lays pictures over each other, all centred, and gives the result. Where two meet, the function decides on the colour
    /// from their sum and the upper one.
    /// </summary>
    public static Sprite combineModifierViews(List<Sprite> sprites, Func<Color, Color, List<Sprite>, Color> blend)
    {
        var layers = sprites.ConvertAll(readPixels);
        var width = layers.Max(pixels => pixels.Width);
        var height = layers.Max(pixels => pixels.Height);
        var canvas = new Color[width, height];
        foreach (var pixels in layers)
        {
            var left = (width - pixels.Width) / 2;
            // Rows count from the top here; an odd remainder goes there as well.
            var top = height - pixels.Height - (height - pixels.Height) / 2;
            for (var x = 0; x < pixels.Width; x++)
                for (var y = 0; y < pixels.Height; y++)
                {
                    var source = toColor(pixels.GetPixel(x, y));
                    if (source.a == 0)
                        continue;
                    ref var target = ref canvas[left + x, top + y];
                    target = target.a == 0
                        ? source
                        : blend(new Color(target.r + source.r, target.g + source.g, target.b + source.b, target.a + source.a),
                            source, sprites);
                }
            pixels.Dispose();
        }
        var texture = new Texture(width, height);
        for (var x = 0; x < width; x++)
            for (var y = 0; y < height; y++)
                texture.pixels.SetPixel(x, y, toPixel(canvas[x, y]));
        texture.markChanged();
        return new Sprite(texture);
    }

    private T? find<T>(Dictionary<string, T> cache, string name, bool needCache, Func<T?> load) where T : class
    {
        if (_useCache && cache.TryGetValue(name, out var known) && exists(known))
            return known;
        var loaded = load();
        if (_useCache && needCache && loaded != null)
            cache[name] = loaded;
        return loaded;
    }

    private static SKBitmap readPixels(Sprite sprite) =>
        sprite.texture?.pixels.Copy()
        ?? new PictureReader(AssetFolder.find().pictures).read(sprite.info!, 1)
        ?? new SKBitmap(sprite.width, sprite.height);

    private static Color toColor(SKColor pixel) => new(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f, pixel.Alpha / 255f);

    private static SKColor toPixel(Color color) => new(toByte(color.r), toByte(color.g), toByte(color.b), toByte(color.a));

    private static byte toByte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
