using Velmora.Engine;
using Velmora.Game.Core.Constants;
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

    public void show(GemColors color)
    {
        foreach (var shards in _shards)
            shards.sprites = _scraps.value[(int)color];
        foreach (var light in _lights)
            light.startColor = lightOf(color);
    }

    private static Color lightOf(GemColors color) => ApplicationConstants.GEMS_COLORS.TryGetValue(color, out var known) ? Color.lerp(known, Color.white, 0.25f) : Color.white;
}
