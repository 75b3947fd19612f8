using Velmora.Engine;
using Velmora.Game.Match3.Bonus.Glider;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Effects;
using Velmora.Game.Match3.View.Effects.Controllers;
using Xunit;
using static Velmora.Tests.Game.Match3.View.Effects.EffectStage;

namespace Velmora.Tests.Game.Match3.View.Effects;

public class BonusEffectControllerTests
{
    [Theory]
    [InlineData(BonusTypes.BOMB, DoubleBonusTypes.BOMB_BOMB, 0.5, "bomb_bomb_destroy_effect")]
    [InlineData(BonusTypes.ROCKET_H, DoubleBonusTypes.NONE, 0, EffectNames.ROCKET_TO_LAUNCH_NAME)]
    [InlineData(BonusTypes.RAINBOW, DoubleBonusTypes.NONE, 2.35, "rainbow_destroy_effect")]
    [InlineData(BonusTypes.RAINBOW, DoubleBonusTypes.RAINBOW_RAINBOW, 0.3, EffectNames.RAINBOW_RAINBOW_DESTROY_NAME)]
    public void aBonusShowsAndTellsOnceWhenItHasGoneOff(BonusTypes bonus, DoubleBonusTypes pair, float seconds, string template) =>
        play(async stage =>
        {
            var cell = stage.put(4, 4, bonus);
            cell.entity!.doubleBonusType = pair;
            var (completed, beams) = (0, 0);
            var rainbow = new RainbowEffectController(stage.effects, stage.driver.find<RainbowEffectsPool>());
            rainbow.onBeamReachedDestination += () => beams++;
            IBonusEffectController controller = (bonus, pair) switch
            {
                (BonusTypes.BOMB, _) => new BombEffectController(stage.effects),
                (BonusTypes.ROCKET_H, _) => new RocketEffectController(stage.effects, bonus),
                (_, DoubleBonusTypes.NONE) => rainbow,
                _ => new RainbowRainbowEffectController(stage.effects),
            };
            controller.activate(cell, [stage.cell(1, 1), stage.cell(8, 8)], () => completed++);
            Assert.NotEmpty(stage.shown(template));
            if (seconds > 0)
                await stage.driver.seconds(seconds - 0.05f);
            Assert.Equal(0, completed);
            await stage.driver.seconds(0.1f);
            Assert.Equal((1, controller == rainbow ? 2 : 0), (completed, beams));
            await stage.driver.seconds(3);
            Assert.Equal(1, completed);
        });

    [Fact]
    public void aGliderTellsWhenItHasLanded() => play(async stage =>
    {
        var (cell, target) = (stage.put(1, 1, BonusTypes.GLIDER), stage.cell(8, 7));
        var landed = 0;
        new GliderEffectController(stage.effects, 1).activate(cell, [target], () => landed++);
        var seconds = GliderFlight.LAUNCH_DELAY + new GliderFlight(cell, target, 1, DoubleBonusTypes.NONE).duration;
        await stage.driver.seconds(seconds - 0.05f);
        Assert.Equal((0, 0), (landed, stage.shown("glider_blast_effect").Count));
        await stage.driver.seconds(0.1f);
        Assert.Equal((1, 1), (landed, stage.shown("glider_blast_effect").Count));
        Assert.Equal(target.position, stage.shown("glider_blast_effect")[0].localPosition);
    });

    [Fact]
    public void aGliderDoesNotSetOutForTwoTargets()
    {
        var failure = Assert.Throws<DriverFailure>(() => play(async stage =>
        {
            new GliderEffectController(stage.effects, 1).activate(stage.put(1, 1, BonusTypes.GLIDER), [stage.cell(8, 7), stage.cell(2, 7)],
                static () => Assert.Fail("it has landed"));
            await stage.driver.seconds(4);
            Assert.Empty(stage.shown());
        }));
        Assert.Contains("Not supported more than 1 target for 1 glider", failure.Message);
    }
}
