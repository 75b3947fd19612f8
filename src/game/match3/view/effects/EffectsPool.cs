using System.Numerics;
using static Velmora.Game.Core.Constants.ApplicationConstants;
using static Velmora.Game.Match3.View.Effects.EffectNames;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>
/// Keeps copies of the field's effects ready, by the names of their templates, and lends them. It outlives scenes, and lies
/// over the field that is shown: the local position of a copy is a place of that field.
/// </summary>
public sealed class EffectsPool : Component
{
    /// <summary>Two rainbows burst every piece of the largest field within a second.</summary>
    private const int MOST_PIECES = 99;

    /// <summary>What the first matches and bonuses need, so that they don't wait for a file.</summary>
    private static readonly (string name, int count)[] _instantCache =
    [
        (BOMB_DESTROY_NAME, 2), (DOUBLE_BOMB_DESTROY_NAME, 2), (ROCKET_INIT_EXPLOSION_NAME, 2), (ROCKET_MEET_OBSTACLE_NAME, 2),
        (ROCKET_TO_LAUNCH_NAME, 2), (TRAIL_EFFECT_NAME, 2), (PREGAME_TRAIL_EFFECT_NAME, 4), (TRAIN_LAUNCH_EFFECT, 1),
        (FIREWORK_LAUNCH_EFFECT, 1),
        (GEM_DESTROY_NAME, MOST_PIECES), (GATHERING_PIECE_NAME, 5), ("bonus_appear_effect", 2), ("rainbow_appear_effect", 1),
        (BONUS_SPAWN_NAME, 2),
        (BONUS_COMBINE_NAME, 1), ("bomb_blast_effect", 2), ("bomb_bomb_blast_effect", 1), (LANDED_BOMB_NAME, 1),
        (ROCKET_BOMB_EXPLOSION_NAME, 1),
        ("glider_destroy_effect", 1), ("glider_glider_destroy_effect", 1), (GLIDER_TO_LAUNCH_NAME, 3), ("glider_blast_effect", 3),
        ("rainbow_destroy_effect", 1), (RAINBOW_BEAM_NAME, 16), ("rainbow_gem_blast_effect", 16), (RAINBOW_STRIKE_NAME, 1),
        (RAINBOW_RAINBOW_DESTROY_NAME, 1),
    ];

    private readonly Dictionary<string, Stack<SceneObject>> _cashedEffectInstances = [];
    private readonly Dictionary<SceneObject, string> _lent = [];
    private readonly Dictionary<string, SceneObject?> _templates = [];
    private bool _hasInstantCache;

    /// <summary>Where the copies hang.</summary>
    public Transform parentObj => transform;

    /// <summary>The pool of the running game; the first call makes it.</summary>
    public static EffectsPool findOrCreate() =>
        World.current.find<EffectsPool>(true) ?? new SceneObject("Effects Holder") { survivesSceneChange = true }.add<EffectsPool>();

    /// <summary>Makes the most frequent effects ahead of time, once.</summary>
    public void createInstantCache()
    {
        if (_hasInstantCache)
            return;
        _hasInstantCache = true;
        foreach (var (name, count) in _instantCache)
            createCacheForEffect(name, count);
    }

    public void createCacheForEffect(string effectName, int cacheSize)
    {
        for (var i = 0; i < cacheSize; i++)
            returnEffectToPool(effectName, createInstantEffectByName(effectName));
    }

    /// <summary>Has the pictures of an effect read before it is seen.</summary>
    public Task bringPictures(string effectName) => findTemplate(effectName) is { } template ? Pictures.bring(template) : Task.CompletedTask;

    /// <summary>A new copy, switched off. Null when there is no such template.</summary>
    public SceneObject? createInstantEffectByName(string name)
    {
        if (findTemplate(name) is not { } template)
            return null;
        var copy = template.copy(parentObj);
        copy.setActive(false);
        _lent.Add(copy, name);
        return copy;
    }

    /// <summary>The copy that came back last, switched off, or null.</summary>
    public SceneObject? getEffectInstanceFromPool(string name)
    {
        if (!_cashedEffectInstances.TryGetValue(name, out var free) || !free.TryPop(out var copy))
            return null;
        _lent.Add(copy, name);
        return copy;
    }

    /// <summary>A copy, switched off and otherwise as it came back. Null when there is no such template.</summary>
    public SceneObject? getEffectInstanceByName(string name) => getEffectInstanceFromPool(name) ?? createInstantEffectByName(name);

    /// <summary>Takes a lent copy back; a second return of it counts for nothing.</summary>
    public void returnEffectToPool(string name, SceneObject? obj)
    {
        if (obj == null || !_lent.Remove(obj) || !exists(obj))
            return;
        if (!_cashedEffectInstances.TryGetValue(name, out var free))
            _cashedEffectInstances.Add(name, free = new Stack<SceneObject>());
        obj.setActive(false);
        if (obj.transform.parent != parentObj)
            obj.transform.setParent(parentObj);
        free.Push(obj);
    }

    /// <summary>Takes a lent copy back under the name by which it was lent.</summary>
    public void returnEffectToPool(SceneObject? obj)
    {
        if (obj != null && _lent.TryGetValue(obj, out var name))
            returnEffectToPool(name, obj);
    }

    /// <summary>Takes back all that is lent, wherever it is on its way.</summary>
    public void returnAll()
    {
        foreach (var (copy, name) in _lent.ToArray())
        {
            Tween.killAll(copy.transform);
            returnEffectToPool(name, copy);
        }
    }

    /// <summary>Takes the place and the size of a field, and is seen when that is.</summary>
    public void layOver(Transform field)
    {
        parentObj.localPosition = field.position;
        parentObj.localScale = new Vector3(field.worldScale, 1);
        sceneObject.setActive(field.sceneObject.isActive);
    }

    private SceneObject? findTemplate(string name)
    {
        if (!_templates.TryGetValue(name, out var template))
            _templates.Add(name, template = GFXLoader.instance.loadEffectByName(TEMPLATE_EFFECTS_PATH, name, true));
        return template;
    }
}
