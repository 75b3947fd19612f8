using Velmora.Engine;
using Velmora.Game.Level;
using Velmora.Game.Level.Panels;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Flights;
using Velmora.Game.Match3.View.Messages;
using Velmora.Game.Tracking;
using Xunit;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public class FlightsOnScreenTests
{
    [Fact]
    public void thePanelsCountWhatHasFlownThere() => play(null, async game =>
    {
        await enterLevel(game);
        await rest(game);
        var goal = level.levelModel.targets!.levelTargets[0];
        var (bomb, tag) = (level.levelModel.getCell((3, 3))!, level.levelModel.getCell((3, 4))!);
        level.entityPool.tryToModifyCellEntityAsBonus(bomb, (int)BonusTypes.BOMB);
        level.entityPool.tryToModifyCellEntity(tag, EntityTypes.ADDITIONAL_MOVES, 5);
        await game.seconds(2);
        var moves = level.levelHistory.countOfMoves - 1;
        level.commandFlowController.switchEntities(bomb, null);

        await game.until(() => game.world.find<FlyAdditionalMoves>() != null, "the moves to set out");
        Assert.True(Math.Abs(LevelView.viewOf(tag)!.transform.position.Y - game.find<FlyAdditionalMoves>().transform.position.Y) < 0.1f);
        await game.until(() => goal.currentCount > 0, "a gem to count");
        Assert.Same(game.find("Goal1/Icon").get<Image>()!.sprite, game.find<FlyTarget>().spriteComp.sprite);
        Assert.Equal((0, moves), shown());

        await rest(game);
        await game.seconds(1.5f);
        Assert.Equal((goal.currentCount, moves + 5), shown());

        (int, int) shown() =>
            (game.find("Goal1").get<LeftPanelTarget>()!.currentValue, int.Parse(game.find("Moves/Count").get<Label>()!.text));
    });

    [Fact]
    public void aPraiseIsCountedOnceGetsItsTimeAndIsNotTakenIntoTheNextLevel() => play(null, async game =>
    {
        await enterLevel(game);
        var screen = game.find<GameUIManager>();
        screen.showComboMessage(2, 0);
        Assert.Null(game.world.find<ComboMessage>());

        screen.showComboMessage(3, 0);
        await game.seconds(1.2f);
        screen.showComboMessage(12, 1);
        await game.seconds(1);
        var combo = game.find<ComboMessage>();
        Assert.Equal(1, combo.transform.position.X, 3);
        Assert.Equal(["Incredible!", "Incredible!"], combo.sceneObject.getAllInChildren<Label>().Select(static label => label.text));
        Assert.Equal(1, TrackingSystem.Instance!.container.levelData.combos);
        await game.seconds(0.6f);
        Assert.False(combo.sceneObject.activeSelf);

        screen.showComboMessage(5, 0);
        await leave(game);
        await game.gone("LevelView");
        Assert.False(combo.sceneObject.activeSelf);
    });

    [Fact]
    public void aPraiseGivesWayToTheBannerOfAWinAndComesBackInTheNextLevel() => play(null, async game =>
    {
        await enterLevel(game);
        await rest(game);
        var screen = game.find<GameUIManager>();
        foreach (var goal in level.levelModel.targets!.levelTargets.Values)
            goal.currentCount = goal.limitCount;
        level.onLevelComplete +=
            _ => game.find<GameUI_OtherElements>().sceneObject.getInChildren<ComboMessage>(includeInactive: true)!.show(3, 0);
        swap();

        await game.shown("Complete", 30);
        Assert.Null(game.world.find<ComboMessage>());
        screen.showComboMessage(3, 0);
        Assert.Null(game.world.find<ComboMessage>());

        await game.shown("RewardTitle", 30);
        await game.gone("LeftPanel/Goals/Title", 0.1f);
        await game.gone("LevelView", 90);
        await game.seconds(1);
        await enterLevel(game);
        screen.showComboMessage(3, 0);
        Assert.NotNull(game.world.find<ComboMessage>());
    });
}
