using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Shows the bonuses of the field going off, in step with the blows that the rules deal.</summary>
public sealed class BonusView(EffectCreationHelper effects, RainbowEffectsPool rainbowEffects) : IBonusView
{
    /// <summary>From how far above its cell a booster of the start comes, and how fast.</summary>
    private const float DROP_HEIGHT = 5;
    private const float DROP_SPEED = 20;

    private readonly ShakeEffect _shake = new();

    public void explodeBomb(Cell bombCell, List<Cell> targets, EntityExplosionTypes kind)
    {
        SoundHelper.playExplosionSound(kind);
        if (kind != EntityExplosionTypes.BOMB_BOMB && !bombCell.hasBonusOfType(BonusTypes.BOMB))
        {
            effects.play(EffectNames.LANDED_BOMB_NAME, bombCell.position);
            return;
        }
        var effect = effects.create<BombDestroyEffect>();
        effect.cellForEffect = bombCell;
        effect.isDouble = kind == EntityExplosionTypes.BOMB_BOMB;
        effect.initialize();
        effect.apply();
    }

    public void launchRocket(Cell rocketCell, List<Cell> targets, EntityExplosionTypes kind)
    {
        SoundHelper.playExplosionSound(kind);
        var effect = effects.create<RocketDestroyEffect>();
        effect.name = kind == EntityExplosionTypes.ROCKET_V ? nameof(BonusTypes.ROCKET_V) : nameof(BonusTypes.ROCKET_H);
        effect.doubleBonusType = kind switch
        {
            EntityExplosionTypes.ROCKET_ROCKET => DoubleBonusTypes.ROCKET_ROCKET,
            EntityExplosionTypes.ROCKET_BOMB => DoubleBonusTypes.ROCKET_BOMB,
            _ => DoubleBonusTypes.NONE,
        };
        effect.cellForEffect = rocketCell;
        effect.initialize();
        effect.applyEffect();
    }

    public void launchRainbow(Cell rainbowCell, List<Cell> targets)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.RAINBOW);
        if (effects.createEffectByType(rainbowCell) is not { } rainbow)
            return;
        foreach (var target in targets)
            if (target != rainbowCell && target.entity is { entityType: EntityTypes.GEM or EntityTypes.BALL } or { entityType: EntityTypes.BONUS, behaveComponent.isImmuneForDamage: false })
                addBeam(rainbow, rainbowCell, target);
        rainbow.applyEffect();
    }

    public void strikeWithRainbow(Cell rainbowCell, List<Cell> targets)
    {
        effects.play(EffectNames.RAINBOW_STRIKE_NAME, rainbowCell.position);
        if (rainbowCell.entity is { doubleBonusType: not DoubleBonusTypes.NONE })
            foreach (var target in targets)
                if (target.isAllowedToSpawnBonus())
                    effects.play(EffectNames.BONUS_SPAWN_NAME, target.position);
    }

    public void explodeRainbows(Cell rainbowCell)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.RAINBOW_RAINBOW);
        effects.createEffectByType(rainbowCell)?.applyEffect();
    }

    public bool isOnScreen(Vector2 place) =>
        Camera.main is { } camera && ScreenBoundsChecker.IsWorldPointInScreenBounds(new Vector3(effects.pool.parentObj.toWorld(place), 0), camera);

    public void launchGlider(GliderFlight flight)
    {
        if (flight.ordinal == 1)
        {
            SoundHelper.playExplosionSound(EntityExplosionTypes.JET);
            GliderDestroyEffect.create(effects, flight.from, flight.doubleBonusType).simpleApplyEffect();
        }
        LevelView.viewOf(flight.target)?.showGliderTargetEffect();
        effects.pool.getEffectInstanceByName(EffectNames.GLIDER_TO_LAUNCH_NAME)?.get<GliderInFlight>()!.launch(flight);
    }

    public void landGlider(GliderFlight flight)
    {
        LevelView.viewOf(flight.target)?.hideGliderTargetEffect();
        SoundManager.play(SoundKeys.GLIDER_DESTROY);
        if (flight.doubleBonusType is DoubleBonusTypes.NONE or DoubleBonusTypes.JET_JET)
            SoundManager.play(SoundKeys.GLIDER_HITS_TARGET);
        GliderBlastEffect.create(effects, flight.target).simpleApplyEffect();
    }

    public void shake(Cell epicenter, IReadOnlyList<Cell> cells, ShakeTypes type, bool isInverted = false) =>
        _shake.apply(epicenter, cells, type, isInverted);

    public void showBonusCreated(Cell cell) => SoundManager.play(SoundKeys.BONUS_CREATION);

    public void dropStartBooster(Cell cell, BonusTypes bonus)
    {
        if (effects.pool.getEffectInstanceByName(EffectNames.PREGAME_TRAIL_EFFECT_NAME) is { } trail)
            TrailEffect.spawnEffect(trail, cell.position + new Vector3(0, DROP_HEIGHT, 0), cell.position, DROP_SPEED, ShowPreGameBoostsCommand.TRAIL_TIME - DROP_HEIGHT / DROP_SPEED);
    }

    public void showStartBoosterLanded(Cell cell)
    {
        SoundManager.play(SoundKeys.PRELEVEL_BOOSTER_SPAWNED);
        effects.play(EffectNames.BONUS_SPAWN_NAME, cell.position);
    }

    private void addBeam(GameFieldEffect rainbow, Cell rainbowCell, Cell target)
    {
        var beam = effects.create<RainbowBeamEffect>();
        beam.startingBeamCell = rainbowCell;
        beam.destinationBeamCell = target;
        beam.modifier = "gem";
        beam.delay = World.current.looks.range(0, AnimationParameters.RAINBOW_BEAM_MAX_DELAY);
        beam.initialize();
        rainbow.addAdditionalEffect(beam);

        var piece = target.entity!;
        var bursts = piece.isBall() ? rainbowEffects.getPoolForBall(piece.gemColor) : rainbowEffects.getPoolForGem(piece.isGem() ? piece.gemColor : GemColors.NONE);
        if (bursts != null)
            rainbow.addAdditionalEffect(GemRainbowDestroyEffect.create(effects, target, beam.delay, AnimationParameters.RAINBOW_DESTROY_EFFECT_LIFETIME, bursts));
    }
}
