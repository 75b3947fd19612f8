using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Lets a burst throw out scraps of the piece that went, and light of its colour.</summary>
public sealed class GemScraps : Component
{
    private static readonly Shared<List<Sprite>[]> _scraps = new(static () =>
        Enumerable.Range(0, (int)GemColors.MAX).Select(static color => Enumerable.Range(1, 6)
            .Select(i => Sprites.load($"Textures/GameField/Effects/shard_{color}_{i}")).OfType<Sprite>().ToList()).ToArray());

    [Field] private List<ParticleEffect> _shards = [];

    /// <summary>What takes the colour of the piece.</summary>
    [Field] private List<ParticleEffect> _lights = [];

    /// <summary>The colour that it has until it is given another.</summary>
    [Field] private GemColors _color;

    public void setColor(GemColors color)
    {
        _color = color;
        foreach (var shards in _shards)
            shards.sprites = _scraps.value[(int)color];
        foreach (var light in _lights)
            light.startColor = lightOf(color);
    }

    protected override void onCreated() => setColor(_color);

    /// <summary>The light tone of each piece.</summary>
    public static Color lightOf(GemColors color) => color switch
    {
        GemColors.RED => Color.fromBytes(0xFF, 0x74, 0x62),
        GemColors.YELLOW => Color.fromBytes(0xFF, 0xD1, 0x45),
        GemColors.BLUE => Color.fromBytes(0x58, 0xB4, 0xFF),
        GemColors.GREEN => Color.fromBytes(0x93, 0xDC, 0x57),
        GemColors.MAGENTA => Color.fromBytes(0xBE, 0x83, 0xFA),
        GemColors.PINK => Color.fromBytes(0xFF, 0xB3, 0xD2),
        _ => Color.fromBytes(0xFF, 0xF3, 0xC4),
    };
}
