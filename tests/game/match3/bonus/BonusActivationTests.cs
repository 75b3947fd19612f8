using Velmora.Game.Core.Events;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Xunit;

namespace Velmora.Tests.Game.Match3.Bonus;

public class BonusActivationTests
{
    [Theory]
    [InlineData("bh", BonusTypes.ROCKET_H, DoubleBonusTypes.ROCKET_BOMB, BonusTypes.BOMB)]
    [InlineData("hb", BonusTypes.ROCKET_H, DoubleBonusTypes.ROCKET_BOMB, BonusTypes.BOMB)]
    [InlineData("vv", BonusTypes.ROCKET_H, DoubleBonusTypes.ROCKET_ROCKET, BonusTypes.ROCKET_V)]
    [InlineData("bb", BonusTypes.BOMB, DoubleBonusTypes.BOMB_BOMB, BonusTypes.BOMB)]
    [InlineData("gv", BonusTypes.GLIDER, DoubleBonusTypes.JET_ROCKET_V, BonusTypes.ROCKET_V)]
    [InlineData("bg", BonusTypes.GLIDER, DoubleBonusTypes.JET_BOMB, BonusTypes.BOMB)]
    [InlineData("gr", BonusTypes.RAINBOW, DoubleBonusTypes.RAINBOW_JET, BonusTypes.GLIDER)]
    [InlineData("rr", BonusTypes.RAINBOW, DoubleBonusTypes.RAINBOW_RAINBOW, BonusTypes.RAINBOW)]
    public void swappedBonusesBecomeOne(string pair, BonusTypes kind, DoubleBonusTypes together, BonusTypes usedUp)
    {
        var field = new BonusField(pair + "R");
        var counted = new List<BonusTypes>();
        field.model.onCellDamaged += (_, hit) => counted.Add(hit.bonusType);
        field.swap((0, 0), (1, 0));
        Assert.Equal((kind, together, true),
            (field[1, 0].entity!.bonusType, field[1, 0].entity!.doubleBonusType, field[1, 0].entity!.isBonusActive));
        Assert.Equal(EntityTypes.NONE, field[0, 0].entity!.entityType);
        Assert.Equal([usedUp], counted);
        field.check();
        Assert.Equal(1, Assert.Single(field.level.fieldBehaviour.collectedData.getCounted(),
            static entry => entry.Key.StartsWith("exploded", StringComparison.Ordinal)).Value);

        Assert.Equal(0, field[1, 0].entity!.stepsToActivate);
        field.swap((1, 0), (0, 0));
        Assert.Equal(0, field[0, 0].entity!.stepsToActivate);
    }

    [Fact]
    public void monitorTellsOfEachBonusOnceWhateverLevelIsRunning()
    {
        var events = new EventManager(_ => true);
        var field = new BonusField("bRhb");
        field.level.commandRunner.addCommand(CommandKinds.P_BONUS_ACTIVATION, new BonusActivationCommand());
        var told = new List<Enum>();
        var monitor = new BonusActivationMonitor(() => field.level, events);
        monitor.onBonusActivated += type => told.Add(type);
        monitor.onDoubleBonusCombined += type => told.Add(type);
        events.invoke(GameSceneEvents.PreLevelBonusesShown);
        events.invoke(GameSceneEvents.PreLevelBonusesShown);

        field.level.commandRunner.runCommand(CommandKinds.P_BONUS_ACTIVATION, [field[0, 0], field[1, 0]]);
        field.level.commandRunner.runCommand(CommandKinds.P_BONUS_ACTIVATION, [field[2, 0], field[3, 0]]);

        Assert.Equal([BonusTypes.BOMB, DoubleBonusTypes.ROCKET_BOMB], told);
    }
}
