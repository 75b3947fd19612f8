using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Pies;
using Xunit;
using static Velmora.Tests.Game.Match3.View.Effects.EffectStage;

namespace Velmora.Tests.Game.Match3.View.Effects;

public class BurstTests
{
    [Theory]
    [InlineData(EntityTypes.GEM, 1, 1, "gem_destroy_effect", 1)]
    [InlineData(EntityTypes.TULIP, 0, 1, "tulip_destroy_effect", 1)]
    [InlineData(EntityTypes.COOKIE, 0, 2, "cookie_destroy_effect_2", 1.5)]
    [InlineData(EntityTypes.NUT, 0, 1, "hazelnut_destroy_effect_1", 1.5)]
    [InlineData(EntityTypes.ADDITIONAL_MOVES, 3, 1, "addmoves_destroy_effect_3", 1.5)]
    [InlineData(EntityTypes.BONUS, (int)BonusTypes.GLIDER, 1, "glider_destroy_effect", 3)]
    [InlineData(EntityTypes.BONUS, (int)BonusTypes.RAINBOW, 1, "rainbow_destroy_effect", 3.1)]
    [InlineData(EntityTypes.BONUS, (int)BonusTypes.BOMB, 1, "", 1)]
    [InlineData(EntityTypes.COOKIE, 0, 3, "", 1)]
    public void eachPieceHasItsBurstInItsPlaceAndForItsTime(EntityTypes type, int subtype, int hp, string template, float seconds) =>
        play(async stage =>
        {
            var cell = stage.put(9, 1, type, subtype, hp);
            stage.effects.createAndPlayEntityDestroyEffect(cell);
            await stage.driver.seconds(seconds - 0.05f);
            Assert.Equal(template, stage.shownNames());
            Assert.All(stage.shown(),
                burst => Assert.True(Vector3.Distance(LevelView.viewOf(cell)!.transform.position, burst.position) < 1e-3f,
                    $"it is at {burst.position}"));
            await stage.driver.seconds(0.1f);
            Assert.Equal("", stage.shownNames());
        });

    [Theory]
    [InlineData(Directions.RIGHT, "wall_vert_destroy_eff")]
    [InlineData(Directions.UP, "wall_horiz_destroy_eff")]
    public void aWallBreaksWithoutSettingOffTheBombBesideIt(Directions side, string template) => play(async stage =>
    {
        stage.effects.createWallDestroyEffect(stage.put(3, 3, BonusTypes.BOMB), side).simpleApplyEffect();
        Assert.Equal(template, stage.shownNames());
        await stage.driver.seconds(1.95f);
        Assert.Equal(template, stage.shownNames());
        await stage.driver.seconds(0.1f);
        Assert.Equal("", stage.shownNames());
    });

    [Fact]
    public void onlyItsOwnEndMakesAPieceGo() => play(stage =>
    {
        Cell[] cells = [stage.cell(0, 0), stage.cell(1, 0), stage.put(2, 0, BonusTypes.GLIDER), stage.cell(3, 0)];
        stage.effects.createAndPlayEntityDestroyEffect(cells[0]);
        GliderBlastEffect.create(stage.effects, cells[1]).simpleApplyEffect();
        stage.effects.createAndPlayEntityDestroyEffect(cells[2]);
        stage.effects.createWallDestroyEffect(cells[3], Directions.UP).simpleApplyEffect();
        Assert.Equal([true, false, false, false],
            cells.Select(static cell => pieceOf(cell).sceneObject.getInChildren<Animator>()!.isTriggerSet("destroy")));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(EntityExplosionTypes.BOMB, "bomb")]
    [InlineData(EntityExplosionTypes.BOMB_BOMB, "bomb_bomb")]
    public void aBombIsBackAfterHalfASecondWithNothingCutOff(EntityExplosionTypes kind, string name) => play(async stage =>
    {
        stage.bonuses.explodeBomb(stage.put(3, 3, BonusTypes.BOMB), [], kind);
        await stage.driver.frames(29);
        Assert.All(Assert.Single(stage.shown(name + "_destroy_effect")).sceneObject.getAllInChildren<ParticleEffect>(),
            static x => Assert.Equal(0, x.particleCount));
        await stage.driver.frames(2);
        Assert.Equal(name + "_blast_effect", stage.shownNames());
    });

    [Fact]
    public void aBombPieStaysUntilItsLastCrumbHasFallen() => play(async stage =>
    {
        var effect = stage.effects.create<BombPieDestroyEffect>();
        effect.cellForEffect = stage.cell(3, 3);
        effect.initialize();
        effect.apply();
        await stage.driver.seconds(2.05f);
        Assert.All(Assert.Single(stage.shown(EffectNames.BOMB_PIE_DESTROY_NAME)).sceneObject.getAllInChildren<ParticleEffect>(),
            static x => Assert.False(x.isAlive));
        await stage.driver.seconds(0.1f);
        Assert.Equal("", stage.shownNames());
    });

    [Fact]
    public void aBonusThatFallsInFlashesAtTheTopAndNotWhereItsPictureWasLastUsed() => play(async stage =>
    {
        var (top, far) = (stage.cell(2, 0), stage.cell(9, 8));
        var used = pieceOf(far);
        far.destroyEntity();
        stage.level.levelModel.removeDestroyedEnities();
        await stage.driver.seconds(1.5f);
        var newcomer = stage.level.entityPool.createEntity(null, EntityTypes.GEM, 1);
        Assert.Same(used, newcomer.viewComponent);
        top.entity = newcomer;

        stage.level.entityPool.tryToModifyCellEntityAsBonusWithoutResetAnimation(top, (int)BonusTypes.ROCKET_V);

        Assert.Equal(top.position, Assert.Single(stage.shown()).localPosition);
    });

    [Theory]
    [InlineData(BonusTypes.BOMB, "bonus_appear_effect")]
    [InlineData(BonusTypes.RAINBOW, "rainbow_appear_effect")]
    public void theFlashOfANewBonusGoesWithItsPieceAndStaysWhenThatIsGone(BonusTypes bonus, string template) => play(async stage =>
    {
        var cell = stage.cell(3, 3);
        new BonusSpawner(stage.level).spawnBonuses(cell, bonus, null);
        var flash = Assert.Single(stage.shown(template));
        var place = pieceOf(cell).transform.localPosition -= Vector3.UnitY / 2;
        await stage.driver.frames(2);
        Assert.Equal(place, flash.localPosition);

        cell.destroyEntity();
        stage.level.levelModel.removeDestroyedEnities();
        // The picture of the piece serves the next one.
        var other = stage.level.entityPool.createEntity(null, EntityTypes.GEM, 1);
        other.viewComponent!.placeInCell(other, stage.cell(8, 8));
        await stage.driver.frames(2);
        Assert.Equal((true, place), (flash.sceneObject.isActive, flash.localPosition));
    });

    [Theory]
    [InlineData(EntityExplosionTypes.ROCKET_V, "0,0:0 0,0:180")]
    [InlineData(EntityExplosionTypes.ROCKET_H, "0,0:270 0,0:90")]
    [InlineData(EntityExplosionTypes.ROCKET_ROCKET, "0,0:0 0,0:180 0,0:270 0,0:90")]
    [InlineData(EntityExplosionTypes.ROCKET_BOMB,
        "-1,0:0 -1,0:180 0,-1:270 0,-1:90 0,0:0 0,0:180 0,0:270 0,0:90 0,1:270 0,1:90 1,0:0 1,0:180")]
    public void rocketsSetOutInTheirLanesAndAllComeBack(EntityExplosionTypes kind, string startsAndAngles) => play(async stage =>
    {
        var cell = stage.cell(4, 4);
        stage.bonuses.launchRocket(cell, [], kind);
        Assert.Equal(startsAndAngles,
            string.Join(" ", stage.shown(EffectNames.ROCKET_TO_LAUNCH_NAME).Select(describe).Order(StringComparer.Ordinal)));
        await stage.driver.seconds(4);
        Assert.Equal("", stage.shownNames());

        string describe(Transform rocket) =>
            $"{(int)MathF.Round(rocket.localPosition.X - cell.position.X)},{(int)MathF.Round(rocket.localPosition.Y - cell.position.Y)}:{((int)MathF.Round(rocket.angle) + 360) % 360}";
    });

    [Theory]
    [InlineData(4, 7, 9)]
    [InlineData(4, 4, 0)]
    public void aRocketEndsInAFlashAtACookie(int x, int y, int frames) => play(async stage =>
    {
        var cookie = stage.put(x, y, EntityTypes.COOKIE);
        stage.bonuses.launchRocket(stage.cell(4, 4), [], EntityExplosionTypes.ROCKET_V);
        if (frames > 0)
            await stage.driver.frames(frames - 1);
        Assert.Empty(stage.shown(EffectNames.ROCKET_MEET_OBSTACLE_NAME));
        await stage.driver.frames(2);
        Assert.Equal(cookie.position, stage.shown(EffectNames.ROCKET_MEET_OBSTACLE_NAME)[0].localPosition);
    });

    [Fact]
    public void aRainbowLightsUpEachTargetAsItsBeamLeavesAndLetsGoOfAllAtOnce() => play(async stage =>
    {
        var immune = stage.put(0, 1, BonusTypes.BOMB);
        immune.entity!.setAsImmuneForDamageForAWhile(10);
        List<Cell> targets = [stage.put(0, 0, EntityTypes.GEM, (int)GemColors.RED), stage.put(9, 8, EntityTypes.BALL, (int)GemColors.BLUE),
            stage.put(9, 0, BonusTypes.GLIDER), immune, stage.put(0, 8, EntityTypes.COOKIE)];
        var pools = stage.driver.find<RainbowEffectsPool>().sceneObject;
        stage.bonuses.launchRainbow(stage.put(4, 4, BonusTypes.RAINBOW), targets);
        var seen = new List<(int beams, int bursts, int blasts)>();
        var colors = new Dictionary<Vector3, Color>();
        for (var frame = 0; frame < 300; frame++, await stage.driver.frames())
        {
            var bursts = pools.getAllInChildren<GemScraps>();
            bursts.ForEach(burst => colors[burst.transform.localPosition] = burst.sceneObject.getInChildren<ParticleEffect>()!.startColor);
            seen.Add((stage.shown("rainbow_beam").Count, bursts.Count, stage.shown("rainbow_gem_blast_effect").Count));
        }

        Assert.Equal(new[] { GemColors.RED, GemColors.BLUE, GemColors.NONE }.Select(GemScraps.lightOf),
            targets.Take(3).Select(cell => colors[cell.position]));
        Assert.All(seen[..36], static x => Assert.Equal(default, x));
        Assert.All(seen[..128], static x => Assert.Equal(x.beams, x.bursts));
        Assert.InRange(seen.FindIndex(static x => x.blasts > 0) - seen.FindIndex(static x => x.beams > 0), 8, 10);
        Assert.Equal([(3, 3, 3), (0, 3, 3), (0, 3, 3), (0, 3, 0), (0, 0, 0)],
            new[] { 128, 130, 140, 142, 285 }.Select(frame => seen[frame]));
    });

    [Fact]
    public void theBurstOfARainbowsTargetKeepsItsPaceInASlowedGame() => play(async stage =>
    {
        var pools = stage.driver.find<RainbowEffectsPool>();
        stage.driver.world.clock.timeScale = 0.1f;
        GemRainbowDestroyEffect.create(stage.effects, stage.cell(3, 3), 0.5f, 1, pools.getPoolForGem(GemColors.RED)!).simpleApplyEffect();
        foreach (var bursts in new[] { 0, 1, 1, 0 })
        {
            await stage.driver.seconds(0.4f);
            Assert.Equal(bursts, pools.sceneObject.getAllInChildren<GemScraps>().Count);
        }
    });

    [Fact]
    public void aRainbowBurstsInTheVeryFrameInWhichItGoes() => play(async stage =>
    {
        var cell = stage.put(4, 4, BonusTypes.RAINBOW);
        var ball = pieceOf(cell).sceneObject;
        stage.runner.enabled = true;
        stage.level.commandFlowController.switchEntities(cell, stage.cell(5, 4));
        for (var frame = 0; frame < 300 && ball.isActive; frame++)
        {
            Assert.Empty(stage.shown(EffectNames.RAINBOW_STRIKE_NAME));
            await Delay.endOfFrame();
        }
        Assert.Equal(stage.cell(5, 4).position, Assert.Single(stage.shown(EffectNames.RAINBOW_STRIKE_NAME)).localPosition);
    });

    [Theory]
    [InlineData(0, false, 0.5, 0.5)]
    [InlineData(2, false, 0.5, 0.2)]
    [InlineData(2, true, -0.5, -0.2)]
    public void aShakeWeakensWithTheDistanceAndMovesEachPieceOnce(float damping, bool invert, float near, float far) => play(async stage =>
    {
        Cell[] cells = [stage.cell(4, 3), stage.cell(5, 3)];
        new ShakeEffect().applyShakeEffectUsingParameters(stage.cell(3, 3), [stage.cell(4, 2), stage.cell(4, 4)], 0.1f, 1,
            damping, 0.2f, 0, invert);
        var furthest = new float[2];
        for (var frame = 0; frame < 45; frame++, await stage.driver.frames())
            for (var i = 0; i < 2; i++)
                furthest[i] = MathF.MaxMagnitude(furthest[i], shiftOf(cells[i]).X);
        Assert.Equal(near, furthest[0], 0.02f);
        Assert.Equal(far, furthest[1], 0.02f);
        Assert.All(stage.level.levelModel.getAllCells(), static cell => Assert.True(shiftOf(cell).Length() < 1e-4f));
    });

    [Fact]
    public void aTrailTellsItsArrivalOnceAndNoFlightThatWasCutShort() => play(async stage =>
    {
        var arrivals = 0;
        var first = send();
        await stage.driver.seconds(0.55f);
        Assert.Equal(0, arrivals);
        await stage.driver.seconds(0.1f);
        Assert.Equal(1, arrivals);
        await stage.driver.seconds(1);

        Assert.Same(first, send());
        await stage.driver.seconds(0.3f);
        Tween.killAll(first.transform);
        Assert.False(first.isActive);
        Assert.Same(first, send());
        await stage.driver.seconds(2);
        Assert.Equal(2, arrivals);

        SceneObject send()
        {
            var copy = stage.effects.pool.getEffectInstanceByName(EffectNames.TRAIL_EFFECT_NAME)!;
            TrailEffect.spawnEffect(copy, Vector3.Zero, new Vector3(2, 0, 0), 5, 0.2f).onComplete += () => arrivals++;
            return copy;
        }
    });
}
