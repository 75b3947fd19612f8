/*
 * Checks that the pool behind the match-three effects lends, takes back and reuses its copies. The
 * first test drives EffectsPool directly; the other two start bonuses and effects through
 * EffectStage, whose rules are stopped so that what moves is an effect. Copies switched on under
 * the pool's parentObj count as in the air, and that is how the tests see whether an ended effect
 * has come home. The allocation test steps its own World by hand, so that the measured work is one
 * synchronous call.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;
using Xunit;

namespace Velmora.Tests.Game.Match3.View.Effects;

public class EffectsPoolTests
{
    [Fact]
    public void whatCameBackLastIsLentFirstAndNeverTwice() => GameDriver.play(_ =>
    {
        const string name = EffectNames.COLLECT_NAME;
        var pool = EffectsPool.findOrCreate();
        // Nothing has come back yet, so the plain pool lookup gives null, while
        // getEffectInstanceByName makes a copy when none is at rest and gives null for an unknown
        // name.
        Assert.Null(pool.getEffectInstanceFromPool(name));
        Assert.Null(pool.getEffectInstanceByName("no_such_effect"));
        var (first, second) = (pool.getEffectInstanceByName(name)!, pool.getEffectInstanceByName(name)!);
        second.transform.setParent(null);
        second.setActive(true);
        // The second copy goes back twice, and null once. Neither extra return may be stored, or
        // the loans below would not run second, first, null.
        foreach (var copy in new[] { first, second, second, null })
            pool.returnEffectToPool(name, copy);
        Assert.Equal((false, pool.parentObj), (second.activeSelf, second.transform.parent));
        Assert.Equal([second, first, null], Enumerable.Range(0, 3).Select(_ => pool.getEffectInstanceFromPool(name)));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("next level")]
    [InlineData("field hidden")]
    [InlineData("next scene")]
    public void whatIsInTheAirGoesWithItsLevelAndServesTheNext(string end) => EffectStage.play(async stage =>
    {
        var holder = stage.effects.pool.parentObj;
        var targets = new List<Cell> { stage.cell(0, 0), stage.cell(9, 8) };
        stage.bonuses.launchRainbow(stage.put(3, 3, BonusTypes.RAINBOW), targets);
        await stage.driver.seconds(1.2f);
        stage.bonuses.launchRocket(stage.cell(5, 5), targets, EntityExplosionTypes.ROCKET_H);
        stage.bonuses.dropStartBooster(stage.cell(1, 1), BonusTypes.BOMB);
        await stage.driver.frames(2);
        // Taken while the effects are in the air. The same number at the end shows that their
        // copies were neither destroyed nor joined by new ones, even by the bomb exploded on the
        // hidden field.
        var copies = holder.childCount;
        if (end == "next level")
        {
            stage.runner.enabled = true;
            stage.level.startLevel();
        }
        else if (end == "field hidden")
        {
            stage.view.sceneObject.setActive(false);
            stage.bonuses.explodeBomb(stage.cell(1, 1), targets, EntityExplosionTypes.BOMB);
        }
        else
            await SceneSwitcher.load("Scenes/Tests/Level").finished;
        await stage.driver.frames(2);
        // Looks at each of 200 frames, so that a copy which a delayed step of the old effects
        // switches on late is caught too.
        for (var frame = 0; frame < 200; frame++, await stage.driver.frames())
            Assert.Equal("", stage.shownNames());
        Assert.Same(holder, Assert.Single(stage.driver.world.findAll<EffectsPool>(true)).parentObj);
        Assert.Equal(copies, holder.childCount);
    });

    [Fact]
    public void effectsAllocateNothingTheSecondTime()
    {
        using var world = new World();
        var stage = EffectStage.build(world);
        var all = stage.level.levelModel.getAllCells().ToList();
        var (rainbow, pair, bomb) =
            (stage.put(0, 0, BonusTypes.RAINBOW), stage.put(2, 0, BonusTypes.RAINBOW), stage.put(4, 0, BonusTypes.BOMB));
        pair.entity!.doubleBonusType = DoubleBonusTypes.RAINBOW_RAINBOW;
        var (cookie, rocket) = (stage.put(6, 0, EntityTypes.COOKIE, 0, 2), stage.put(5, 0, BonusTypes.ROCKET_H));
        var targets = all.FindAll(static cell => cell.positionInModel.y >= 7);
        GliderFlight[] flights = [new(bomb, cookie, 1, DoubleBonusTypes.JET_JET),
            new(bomb, stage.cell(9, 8), 1, DoubleBonusTypes.JET_BOMB)];
        var swaps = stage.level.switchView!;
        var most = 0;

        // The first round may allocate while it fills the pools. The second must find its copies
        // back at rest, so playAll runs 300 frames before it returns.
        playAll();
        Assert.Equal(0, Memory.takenBy(playAll));
        // Guards against a pass in which nothing was shown: with one destroy effect per cell, at
        // least as many copies must have been on at once as there are cells.
        Assert.InRange(most, all.Count, int.MaxValue);
        Assert.Equal("", stage.shownNames());

        void playAll()
        {
            foreach (var cell in all)
                stage.effects.showEntityDestroyed(cell, cell.entity!);
            stage.effects.showEntityHit(cookie);
            stage.effects.createWallDestroyEffect(cookie, Directions.LEFT).simpleApplyEffect();
            stage.effects.showBonusAppear(stage.cell(8, 0), BonusTypes.RAINBOW);
            stage.effects.play("wood_hit_effect", cookie.position);
            stage.bonuses.explodeRainbows(pair);
            stage.bonuses.explodeBomb(bomb, targets, EntityExplosionTypes.BOMB_BOMB);
            stage.bonuses.launchRocket(rocket, targets, EntityExplosionTypes.ROCKET_BOMB);
            stage.bonuses.launchRainbow(rainbow, targets);
            stage.bonuses.dropStartBooster(bomb, BonusTypes.BOMB);
            foreach (var flight in flights)
            {
                stage.bonuses.launchGlider(flight);
                stage.bonuses.landGlider(flight);
            }
            stage.bonuses.strikeWithRainbow(pair, targets);
            stage.effects.gather(stage.cell(7, 0), stage.cell(8, 0));
            swaps.showSwitch(stage.cell(0, 2), stage.cell(1, 2));
            swaps.showSwitchBack(stage.cell(2, 2), stage.cell(3, 2));
            swaps.showCombineBonuses(bomb, rocket);
            swaps.showWrongSwitch(stage.cell(4, 2), (1, 0));
            stage.bonuses.shake(pair, targets, ShakeTypes.RR);
            for (var frame = 0; frame < 300; frame++)
            {
                world.frame();
                most = Math.Max(most, stage.shownCount());
            }
        }
    }
}
