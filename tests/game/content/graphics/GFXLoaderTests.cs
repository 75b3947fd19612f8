using SkiaSharp;
using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Xunit;

namespace Velmora.Tests.Game.Content.Graphics;

public sealed class GFXLoaderTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void picturesAreKnownByTheirName()
    {
        var loader = new GFXLoader(true);
        var gem = loader.loadGfxByName("Textures/GameField/Entities/", GFXLoader.getSpriteName(GemColors.GREEN, false), true);
        Assert.Equal("entity_14", gem!.name);
        Assert.Same(gem, loader.loadGfxByName("Nowhere/", "entity_14", true));
        Assert.Null(loader.loadGfxByName("Nowhere/", "entity_14", false));
        Assert.Null(new GFXLoader(false).loadGfxByName("Nowhere/", "entity_14", true));
        Assert.Same(GFXLoader.instance, GFXLoader.instance);
        GFXLoader.instance.preinitEffects();
    }

    [Fact]
    public void picturesAreLaidOverEachOther()
    {
        var sprite = GFXLoader.combineModifierViews([paint(10, 10, SKColors.Red), paint(6, 3, SKColors.Lime)], (sum, _, _) => sum);
        var pixels = sprite.texture!.pixels;
        Assert.Equal((10, 10), (pixels.Width, pixels.Height));
        // A remainder of 7 rows leaves 4 above and 3 below.
        Assert.Equal((SKColors.Red, SKColors.Yellow, SKColors.Yellow, SKColors.Red),
            (pixels.GetPixel(2, 3), pixels.GetPixel(2, 4), pixels.GetPixel(7, 6), pixels.GetPixel(7, 7)));
        Assert.Equal(SKColors.Red, pixels.GetPixel(1, 5));
    }

    private static Sprite paint(int width, int height, SKColor color)
    {
        var texture = new Texture(width, height);
        texture.pixels.Erase(color);
        return new Sprite(texture);
    }
}
