using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Shows the bonuses of the field going off, in step with the blows that the rules deal.</summary>
public sealed class BonusView(EffectsPool pool) : IBonusView
{
    private const float BEAM_STARTING_DELAY = 0.6f;
    private const float BEAM_MAX_DELAY = 1;

    /// <summary>From how far above its cell a booster of the start comes.</summary>
    private const float DROP_HEIGHT = 5;

    private readonly RocketDestroyEffect _rockets = new(pool);
    private readonly ShakeEffect _shake = new();
    /// <summary>What plays around the pieces that a rainbow holds, until it strikes.</summary>
    private readonly Dictionary<Cell, List<GameFieldEffect>> _held = [];
    private readonly Dictionary<GliderFlight, GliderInFlight> _gliders = new(ReferenceEqualityComparer.Instance);

    public void explodeBomb(Cell bombCell, List<Cell> targets, EntityExplosionTypes kind)
    {
        SoundHelper.playExplosionSound(kind);
        var isCarried = !bombCell.hasBonusOfType(BonusTypes.BOMB);
        pool.play(kind == EntityExplosionTypes.BOMB_BOMB ? "bomb_bomb_destroy_effect" : isCarried ? "bomb_landed_effect" : "bomb_destroy_effect", bombCell.position);
    }

    public void launchRocket(Cell rocketCell, List<Cell> targets, EntityExplosionTypes kind)
    {
        SoundHelper.playExplosionSound(kind);
        _rockets.apply(rocketCell, kind);
    }

    public void launchRainbow(Cell rainbowCell, List<Cell> targets)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.RAINBOW);
        pool.play("rainbow_destroy_effect", rainbowCell.position);
        if (rainbowCell.entity?.viewComponent is EntityView ball)
            ball.whirl(RainbowBehaviour.EFFECT_TIME);
        foreach (var target in targets)
            if (target != rainbowCell && target.entity != null && pool.getEffectInstanceByName("rainbow_beam")?.get<RainbowBeam>() is { } beam)
                beam.shoot(rainbowCell.position, target.position, BEAM_STARTING_DELAY + World.current.looks.range(0, BEAM_MAX_DELAY), RainbowBehaviour.EFFECT_TIME,
                    () => hold(rainbowCell, target));
    }

    public void strikeWithRainbow(Cell rainbowCell, List<Cell> targets)
    {
        if (_held.Remove(rainbowCell, out var held))
            held.ForEach(static effect => effect.release());
        pool.play("rainbow_strike_effect", rainbowCell.position);
        if (rainbowCell.entity is { doubleBonusType: not DoubleBonusTypes.NONE })
            foreach (var target in targets)
                if (target.isAllowedToSpawnBonus())
                    pool.play("bonus_spawn_effect", target.position);
    }

    public void explodeRainbows(Cell rainbowCell)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.RAINBOW_RAINBOW);
        pool.play("rainbow_rainbow_destroy_effect", rainbowCell.position);
        if (rainbowCell.entity?.viewComponent is EntityView ball)
            ball.whirl(RainbowRainbowBehaviour.EFFECT_TIME);
    }

    public void launchGlider(GliderFlight flight)
    {
        if (flight.ordinal == 1)
        {
            SoundHelper.playExplosionSound(EntityExplosionTypes.JET);
            pool.play(flight.doubleBonusType == DoubleBonusTypes.JET_JET ? "glider_glider_destroy_effect" : "glider_destroy_effect", flight.from.position);
        }
        LevelView.viewOf(flight.target)?.showGliderTargetEffect();
        if (pool.getEffectInstanceByName("glider_to_launch")?.get<GliderInFlight>() is not { } glider)
            return;
        _gliders[flight] = glider;
        glider.launch(flight);
    }

    public void landGlider(GliderFlight flight)
    {
        LevelView.viewOf(flight.target)?.hideGliderTargetEffect();
        SoundManager.play(SoundKeys.GLIDER_HITS_TARGET);
        pool.play("glider_blast_effect", flight.target.position);
        if (_gliders.Remove(flight, out var glider))
            glider.get<GameFieldEffect>()!.release();
    }

    public void shake(Cell epicenter, IReadOnlyCollection<Cell> cells, ShakeTypes type, bool isInverted = false) =>
        _shake.apply(epicenter, cells, type, isInverted);

    public void showBonusCreated(Cell cell)
    {
        SoundManager.play(SoundKeys.BONUS_CREATION);
        pool.play("bonus_appear_effect", cell.position);
    }

    public void dropStartBooster(Cell cell, BonusTypes bonus) =>
        pool.getEffectInstanceByName("pregame_trail_effect")?.get<TrailEffect>()?.drop(cell.position + new Vector3(0, DROP_HEIGHT, 0), cell.position, ShowPreGameBoostsCommand.TRAIL_TIME);

    public void showStartBoosterLanded(Cell cell)
    {
        SoundManager.play(SoundKeys.PRELEVEL_BOOSTER_SPAWNED);
        pool.play("bonus_spawn_effect", cell.position);
    }

    /// <summary>Ends what is still in the air when a level is left.</summary>
    public void clear()
    {
        foreach (var glider in _gliders.Values)
            glider.get<GameFieldEffect>()!.release();
        _gliders.Clear();
        foreach (var held in _held.Values)
            held.ForEach(static effect => effect.release());
        _held.Clear();
    }

    private void hold(Cell rainbowCell, Cell target)
    {
        if (!_held.TryGetValue(rainbowCell, out var held))
            _held.Add(rainbowCell, held = []);
        if (pool.play("rainbow_gem_blast_effect", target.position, 0, target.entity?.gemColor ?? GemColors.NONE) is { } effect)
            held.Add(effect);
        (target.entity?.viewComponent as EntityView)?.tremble();
    }
}
