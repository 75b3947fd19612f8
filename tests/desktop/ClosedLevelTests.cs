using Velmora.Game.Economy;
using Velmora.Tests.Desktop.Events;
using Xunit;

namespace Velmora.Tests.Desktop;

public class ClosedLevelTests
{
    private const int ORDINARY_LEVEL = 28;
    private const int BONUS_LEVEL = 35;

    /// <summary>A level that only collects crystals can't be lost.</summary>
    [Theory]
    [InlineData(ORDINARY_LEVEL, 4)]
    [InlineData(BONUS_LEVEL, 5)]
    public void aWindowThatIsClosedInTheMiddleOfALevelCostsWhatLosingItCosts(int level, int lives)
    {
        using var life = new EventLife();
        life.sit(async me =>
        {
            BoosterGame.goTo(level);
            await RoomGame.enterLevel(me.game);
            await RoomGame.swipe(me.game);
        });
        life.sit(me =>
        {
            Assert.Equal(lives, EventPlayer.get<ILivesManager>().getLives());
            return Task.CompletedTask;
        });
    }
}
