using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Keeps the effects of the field ready, by the names of their templates, and lends them.</summary>
public sealed class EffectsPool : Component
{
    public const string EFFECTS_PATH = "Prefabs/Effects/";

    /// <summary>What the first bombs and rockets need, so that they don't wait for a file.</summary>
    private static readonly (string name, int count)[] _instantCache =
    [
        ("gem_destroy_effect", 30), ("bomb_destroy_effect", 2), ("bomb_bomb_destroy_effect", 1), ("rocket_initial_explosion_effect", 2),
        ("rocket_meets_obstacle_effect", 2), ("rocket_to_launch", 4), ("trail_effect", 2), ("pregame_trail_effect", 4), ("gathering_piece", 5),
        ("bonus_appear_effect", 2), ("bonus_spawn_effect", 2), ("glider_destroy_effect", 1), ("glider_to_launch", 2), ("glider_blast_effect", 2),
        ("rainbow_destroy_effect", 1), ("rainbow_beam", 12), ("rainbow_gem_blast_effect", 12), ("rainbow_strike_effect", 1),
        ("rainbow_rainbow_destroy_effect", 1),
    ];

    private readonly Dictionary<string, Stack<GameFieldEffect>> _cashedEffectInstances = [];

    /// <summary>Makes the most frequent effects ahead of time.</summary>
    public void createInstantCache()
    {
        if (_cashedEffectInstances.Count > 0)
            return;
        foreach (var (name, count) in _instantCache)
            createCacheForEffect(name, count);
    }

    public void createCacheForEffect(string effectName, int cacheSize)
    {
        for (var i = 0; i < cacheSize; i++)
            if (createInstantEffectByName(effectName) is { } effect)
                returnEffectToPool(effectName, effect);
    }

    /// <summary>An effect, switched off: the one that came back last, or a new one. Null when there is no such template.</summary>
    public GameFieldEffect? getEffectInstanceByName(string name) =>
        _cashedEffectInstances.TryGetValue(name, out var free) && free.TryPop(out var effect) ? effect : createInstantEffectByName(name);

    public void returnEffectToPool(string name, GameFieldEffect effect)
    {
        if (!_cashedEffectInstances.TryGetValue(name, out var free))
            _cashedEffectInstances.Add(name, free = new Stack<GameFieldEffect>());
        effect.sceneObject.setActive(false);
        free.Push(effect);
    }

    /// <summary>Shows an effect at a place of the field, in the colour of a piece where it takes one.</summary>
    public GameFieldEffect? play(string name, Vector3 localPosition, float angle = 0, GemColors color = GemColors.NONE)
    {
        if (getEffectInstanceByName(name) is not { } effect)
            return null;
        effect.get<GemScraps>()?.setColor(color);
        effect.transform.localPosition = localPosition;
        effect.transform.angle = angle;
        effect.sceneObject.setActive(true);
        return effect;
    }

    private GameFieldEffect? createInstantEffectByName(string name)
    {
        if (Resources.load<SceneObject>(EFFECTS_PATH + name) is not { } template)
            return null;
        var copy = template.copy(transform);
        copy.setActive(false);
        var effect = copy.getOrAdd<GameFieldEffect>();
        effect.home = (this, name);
        return effect;
    }
}
