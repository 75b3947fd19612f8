using Velmora.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets.Win;
using Velmora.Tools.Playtest;
using Xunit;

namespace Velmora.Tests.Game.Match3.View;

public class WinCoversTests
{
    private readonly ShownField _field = new(5, 5);

    private WinAnimationCommand win => _field.level.commandRunner.getCommand<WinAnimationCommand>();

    [Theory]
    [InlineData(EntityTypes.BONUS, EntityModifierTypes.ICE, false)]
    [InlineData(EntityTypes.BONUS, EntityModifierTypes.CHAIN, false)]
    [InlineData(EntityTypes.GEM, EntityModifierTypes.WINDOW, false)]
    [InlineData(EntityTypes.TULIP, EntityModifierTypes.WINDOW, true)]
    public void aCoverShrinksAwayAtTheWinAndTakesATulipAlong(EntityTypes type, EntityModifierTypes kind, bool isPieceTaken)
    {
        _field.put((0, 4), type, 1, kind, 2);
        _field.play(async driver =>
        {
            var (piece, cover) = (_field.piece((0, 4)), _field.cover((0, 4)));
            await winUntilCoversGo(driver);
            await driver.seconds(0.14f);
            Assert.InRange(cover.transform.localScale.X, 0.05f, 0.95f);
            Assert.Equal(isPieceTaken, piece.transform.localScale.X < 0.8f);
            await driver.seconds(0.1f);
            Assert.True(cover.isDestroyed);
        });
    }

    [Fact]
    public void aTulipThatIsOnItsWayOutAtASkipIsNotInTheNextLevel()
    {
        _field.put((0, 4), EntityTypes.TULIP, 1, EntityModifierTypes.WINDOW);
        _field.play(async driver =>
        {
            await winUntilCoversGo(driver);
            win.skipWinflow();
            _field.level.startLevel();
            await _field.rest(driver);
            Assert.Null(FieldPictures.findFault(_field.view));
        });
    }

    private Task winUntilCoversGo(GameDriver driver)
    {
        var goal = _field.level.levelModel.targets!.levelTargets[0];
        goal.currentCount = goal.limitCount;
        _field.fire((4, 0), BonusTypes.ROCKET_V);
        return driver.until(() => win.currentState == WinFlowState.FreeBonusesFromModificators, "the covers to go", 30);
    }
}
