/*
 * Answers the events of bonuses with sounds and pictures. Each kind of bonus has a controller that
 * is made once with the view and draws through the shared effects helper; simpler moments play a
 * named template directly. A glider takes two calls, launch and then land, which both go to the
 * same controller with its flight. The rules decide which cells are hit, and this class only
 * receives them.
 */
using System.Numerics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects.Controllers;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>Shows the bonuses of the field going off, in step with the blows that the rules deal.</summary>
public sealed class BonusView(EffectCreationHelper effects, RainbowEffectsPool rainbowEffects) : IBonusView
{
    /// <summary>From how far above its cell a booster of the start comes, and how fast.</summary>
    private const float DROP_HEIGHT = 5;
    /// <summary>
    /// In units a second: with a height of 5 the fall takes 5 / 20 = 0.25 seconds.
    /// </summary>
    private const float DROP_SPEED = 20;

    private readonly ShakeEffect _shake = new();
    private readonly BombEffectController _bomb = new(effects);
    private readonly RocketEffectController _verticalRocket = new(effects, BonusTypes.ROCKET_V);
    private readonly RocketEffectController _horizontalRocket = new(effects, BonusTypes.ROCKET_H);
    private readonly RainbowEffectController _rainbow = new(effects, rainbowEffects);
    private readonly RainbowRainbowEffectController _rainbows = new(effects);
    private readonly GliderEffectController _glider = new(effects);

    public void explodeBomb(Cell bombCell, List<Cell> targets, EntityExplosionTypes kind)
    {
        SoundHelper.playExplosionSound(kind);
        // A single blast from a cell that holds no bomb gets only the landing effect. A pair skips
        // this check and goes on to the controller as a double, whatever its cell holds.
        if (kind != EntityExplosionTypes.BOMB_BOMB && !bombCell.hasBonusOfType(BonusTypes.BOMB))
        {
            effects.play(EffectNames.LANDED_BOMB_NAME, bombCell.position);
            return;
        }
        _bomb.explode(bombCell, kind == EntityExplosionTypes.BOMB_BOMB);
    }

    /// <summary>
    /// Only ROCKET_V takes the vertical controller. The combined kinds go through the horizontal
    /// one, and the double type passed along tells it that more than a single rocket goes off;
    /// ROCKET_H arrives there with NONE.
    /// </summary>
    public void launchRocket(Cell rocketCell, List<Cell> targets, EntityExplosionTypes kind)
    {
        SoundHelper.playExplosionSound(kind);
        (kind == EntityExplosionTypes.ROCKET_V ? _verticalRocket : _horizontalRocket).launch(rocketCell, kind switch
        {
            EntityExplosionTypes.ROCKET_ROCKET => DoubleBonusTypes.ROCKET_ROCKET,
            EntityExplosionTypes.ROCKET_BOMB => DoubleBonusTypes.ROCKET_BOMB,
            _ => DoubleBonusTypes.NONE,
        });
    }

    public void launchRainbow(Cell rainbowCell, List<Cell> targets)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.RAINBOW);
        _rainbow.activate(rainbowCell, targets, null);
    }

    public void strikeWithRainbow(Cell rainbowCell, List<Cell> targets)
    {
        SoundManager.play(SoundKeys.RAINBOW_DESTROY);
        effects.play(EffectNames.RAINBOW_STRIKE_NAME, rainbowCell.position);
        // Only a rainbow that was combined with another bonus flashes on its targets, and only on
        // those that may receive a bonus. A cell whose piece is already gone fails the pattern
        // too, so it shows just the strike.
        if (rainbowCell.entity is { doubleBonusType: not DoubleBonusTypes.NONE })
            foreach (var target in targets)
                if (target.isAllowedToSpawnBonus())
                    effects.play(EffectNames.BONUS_SPAWN_NAME, target.position);
    }

    public void explodeRainbows(Cell rainbowCell)
    {
        SoundHelper.playExplosionSound(EntityExplosionTypes.RAINBOW_RAINBOW);
        _rainbows.explode(rainbowCell);
    }

    public bool isOnScreen(Vector2 place) => _glider.isOnScreen(place);

    public void launchGlider(GliderFlight flight)
    {
        // Flights are numbered from the same launch, and only number 1 is heard: three gliders
        // with ordinals 1, 2 and 3 make one sound but three launches.
        if (flight.ordinal == 1)
            SoundHelper.playExplosionSound(EntityExplosionTypes.JET);
        _glider.launch(flight);
    }

    public void landGlider(GliderFlight flight)
    {
        SoundManager.play(SoundKeys.GLIDER_DESTROY);
        // The sound of the hit is added for a lone glider or a pair of them; other combinations
        // keep just the first sound.
        if (flight.doubleBonusType is DoubleBonusTypes.NONE or DoubleBonusTypes.JET_JET)
            SoundManager.play(SoundKeys.GLIDER_HITS_TARGET);
        _glider.land(flight);
    }

    public void shake(Cell epicenter, IReadOnlyList<Cell> cells, ShakeTypes type, bool isInverted = false) =>
        _shake.apply(epicenter, cells, type, isInverted);

    public void showBonusCreated(Cell cell) => SoundManager.play(SoundKeys.BONUS_CREATION);

    public void dropStartBooster(Cell cell, BonusTypes bonus)
    {
        // The last argument is what remains of TRAIL_TIME after the fall of 0.25 seconds, so the
        // two together always make up TRAIL_TIME, even if height or speed changes. Without a copy
        // from the pool no trail is shown.
        if (effects.pool.getEffectInstanceByName(EffectNames.PREGAME_TRAIL_EFFECT_NAME) is { } trail)
            TrailEffect.spawnEffect(trail, cell.position + new Vector3(0, DROP_HEIGHT, 0), cell.position, DROP_SPEED,
                ShowPreGameBoostsCommand.TRAIL_TIME - DROP_HEIGHT / DROP_SPEED);
    }

    public void showStartBoosterLanded(Cell cell)
    {
        SoundManager.play(SoundKeys.PRELEVEL_BOOSTER_SPAWNED);
        effects.play(EffectNames.BONUS_SPAWN_NAME, cell.position);
    }
}
