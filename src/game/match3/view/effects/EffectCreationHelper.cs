using System.Numerics;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Makes the effects of one field, finds those that fit its pieces, and lets them play. Places are those of the field.</summary>
public sealed class EffectCreationHelper : Component
{
    /// <summary>Seconds until a new bonus pops up, for which its animation waits: what was there before melts into it.</summary>
    public const float GATHER_TIME = 0.16f;

    // Asking an enum for its names allocates them anew after each collection.
    private readonly Dictionary<int, string> _pieceNames = namesOf(typeof(EntityTypes));
    private readonly Dictionary<int, string> _bonusNames = namesOf(typeof(BonusTypes));
    private readonly List<GameFieldEffect> _live = [];
    private readonly Dictionary<Type, Stack<GameFieldEffect>> _free = [];
    private readonly Dictionary<string, float> _durations = [];

    /// <summary>The pieces that fly together into a bonus don't burst where they were.</summary>
    private readonly HashSet<Entity> _silent = new(ReferenceEqualityComparer.Instance);

    private EffectsPool? _pool;

    /// <summary>Lets crystals fly from a bonus to their counter; set by the screen that has one.</summary>
    public Action<Entity, int>? launchCrystals;

    public EffectsPool pool => _pool ??= EffectsPool.findOrCreate();

    /// <summary>Gets ready for a level, once the field has its place: what is left of the last one goes.</summary>
    public void initialize()
    {
        clear();
        pool.createInstantCache();
        pool.layOver(transform);
    }

    /// <summary>A bare effect of a kind, to be set up and played.</summary>
    public T create<T>() where T : GameFieldEffect, new()
    {
        var effect = _free.TryGetValue(typeof(T), out var free) && free.TryPop(out var used) ? (T)used : new T { creator = this };
        _live.Add(effect);
        return effect;
    }

    /// <summary>Shows a template until its last particle is gone, in the colour of a piece where it takes one.</summary>
    public void play(string name, Vector3 localPosition, float angle = 0, GemColors color = GemColors.NONE)
    {
        if (pool.getEffectInstanceByName(name) is not { } copy)
            return;
        var effect = create<GameFieldEffect>();
        effect.instance = copy;
        effect.color = color;
        effect.globalEffectLifetime = durationOf(name, copy);
        effect.showAt(localPosition, angle);
        effect.simpleApplyEffect();
    }

    /// <summary>A bare effect of the kind that fits the piece of the cell. Rockets and bombs have none: they go off instead.</summary>
    public GameFieldEffect? createEntityDestroyEffect(Cell cell) => cell.entity switch
    {
        { doubleBonusType: DoubleBonusTypes.RAINBOW_RAINBOW } => create<RainbowPlusRainbowDestroyEffect>(),
        { entityType: EntityTypes.BONUS, bonusType: BonusTypes.RAINBOW } => create<RainbowDestroyEffect>(),
        { entityType: EntityTypes.BONUS, bonusType: BonusTypes.GLIDER } => create<JetDestroyEffect>(),
        { entityType: EntityTypes.GEM or EntityTypes.TULIP } => create<GemDestroyEffect>(),
        { entityType: EntityTypes.COOKIE } => create<CookieDestroyEffect>(),
        { entityType: EntityTypes.NUT } => create<NutDestroyEffect>(),
        { entityType: EntityTypes.ADDITIONAL_MOVES } => create<AdditionalMovesDestroyEffect>(),
        _ => null,
    };

    /// <summary>Makes an effect the end of the cell's piece, and initializes it.</summary>
    public GameFieldEffect? setupAndInitializeEffect(GameFieldEffect? effect, Cell cell)
    {
        if (effect == null)
            return null;
        effect.type = GameFieldEffect.Types.DESTROY;
        effect.name = cell.entity switch
        {
            null => nameof(EntityTypes.NONE),
            { entityType: EntityTypes.BONUS } bonus => _bonusNames[(int)bonus.bonusType],
            var piece => _pieceNames[(int)piece.entityType],
        };
        effect.cellForEffect = cell;
        effect.initialize(pool.parentObj);
        return effect;
    }

    /// <summary>The effect that fits the piece of the cell, ready to be played; null without a piece or a fitting kind.</summary>
    public GameFieldEffect? createEffectByType(Cell? cell) =>
        cell == null ? null : setupAndInitializeEffect(createEntityDestroyEffect(cell), cell);

    public void createAndPlayEntityDestroyEffect(Cell cell) => createEffectByType(cell)?.simpleApplyEffect();

    /// <summary>The break of the wall on one side of a cell, ready to be played.</summary>
    public GameFieldEffect createWallDestroyEffect(Cell cell, Directions wallType)
    {
        var effect = create<WallDestroyEffect>();
        effect.side = wallType;
        return setupAndInitializeEffect(effect, cell)!;
    }

    /// <summary>Keeps the next end of a piece quiet.</summary>
    public void keepQuiet(Entity entity) => _silent.Add(entity);

    /// <summary>The piece of a cell is gone. Bonuses go off by themselves, and what has hit points has burst with its last one.</summary>
    public void showEntityDestroyed(Cell cell, Entity entity)
    {
        if (_silent.Remove(entity))
            return;
        switch (entity.entityType)
        {
            case EntityTypes.GEM or EntityTypes.TULIP or EntityTypes.ADDITIONAL_MOVES:
                createAndPlayEntityDestroyEffect(cell);
                break;
            case EntityTypes.BALL:
                play(EffectNames.GEM_DESTROY_NAME, placeOf(cell), 0, entity.gemColor);
                break;
            case EntityTypes.INGREDIENT or EntityTypes.CRYSTAL or EntityTypes.KEY:
                play(EffectNames.COLLECT_NAME, placeOf(cell));
                break;
        }
    }

    /// <summary>A piece has lost a hit point, or the last one.</summary>
    public void showEntityHit(Cell cell)
    {
        if (cell.entity!.entityType is EntityTypes.RING_BOX or EntityTypes.NO_RING_BOX)
            play(EffectNames.RING_BOX_DESTROY_NAME, placeOf(cell));
        else
            createAndPlayEntityDestroyEffect(cell);
    }

    /// <summary>The piece of the cell is about to become a bonus.</summary>
    public void showBonusAppear(Cell cell, BonusTypes bonus)
    {
        var effect = bonus == BonusTypes.RAINBOW ? create<RainbowAppearEffect>() : create<BonusAppearEffect>();
        effect.cellForEffect = cell;
        effect.initialize();
        effect.simpleApplyEffect();
        gather(cell, cell);
    }

    /// <summary>Lets the picture of a cell's piece fly to where a bonus comes into being, and melt into it.</summary>
    public void gather(Cell cell, Cell target)
    {
        if (cell.entity?.viewComponent is EntityView { sceneObject.activeSelf: true } piece)
            pool.getEffectInstanceByName(EffectNames.GATHERING_PIECE_NAME)?.get<PictureFlight>()!.gather(piece.renderer.sprite,
                piece.transform.localPosition, target.position, GATHER_TIME);
    }

    /// <summary>Ends all effects now.</summary>
    public void clear()
    {
        _live.ForEach(recycle);
        _live.Clear();
        _silent.Clear();
        pool.returnAll();
    }

    protected override void onAfterFrame()
    {
        pool.layOver(transform);
        var clock = World.current.clock;
        // From the last to the first: what an effect starts is younger than it, and so has its first frame next time.
        for (var i = _live.Count - 1; i >= 0; i--)
        {
            if (_live[i].advance(clock))
                continue;
            recycle(_live[i]);
            _live.RemoveAt(i);
        }
    }

    protected override void onDisabled()
    {
        if (!exists(_pool))
            return;
        clear();
        // The rules may go on for a while, and nothing of that must be seen over what takes the field's place.
        _pool.sceneObject.setActive(false);
    }

    private void recycle(GameFieldEffect effect)
    {
        effect.recycle();
        if (!_free.TryGetValue(effect.GetType(), out var free))
            _free.Add(effect.GetType(), free = new Stack<GameFieldEffect>());
        free.Push(effect);
    }

    private float durationOf(string name, SceneObject copy)
    {
        if (!_durations.TryGetValue(name, out var seconds))
            _durations.Add(name,
                seconds = copy.getAllInChildren<ParticleEffect>(true).Select(static x => x.fullDuration).DefaultIfEmpty(1).Max());
        return seconds;
    }

    private static Dictionary<int, string> namesOf(Type kinds) =>
        Enum.GetValues(kinds).Cast<Enum>().ToDictionary(Convert.ToInt32, static kind => kind.ToString());

    private static Vector3 placeOf(Cell cell) => (cell.entity?.viewComponent as EntityView)?.transform.localPosition ?? cell.position;
}
