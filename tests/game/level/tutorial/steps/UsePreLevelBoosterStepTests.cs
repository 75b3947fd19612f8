using Velmora.Game.Level.Tutorial.Steps;
using Velmora.Game.Match3.Boosters;
using Velmora.Tests.Game.Content;
using Xunit;

namespace Velmora.Tests.Game.Level.Tutorial.Steps;

public sealed class UsePreLevelBoosterStepTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void itWaitsForItsOwnBoosterToBeSwitchedOn()
    {
        var boosters = new PlayerPreGameBoosters();
        List<string> told = [];
        var step = new UsePreLevelBoosterStep(PreGameBoosterTypes.ROCKET, boosters, () => told.Add("show"), () => told.Add("hide"));
        step.assignOnComplete(() => told.Add("done"));
        step.start();
        Assert.Equal(1, boosters.getOverallCountByType((int)PreGameBoosterTypes.ROCKET));
        boosters.changeBoosterState((int)PreGameBoosterTypes.BOMB, true);
        boosters.changeBoosterState((int)PreGameBoosterTypes.ROCKET, false);
        Assert.Equal(["show"], told);
        boosters.changeBoosterState((int)PreGameBoosterTypes.ROCKET, true);
        boosters.changeBoosterState((int)PreGameBoosterTypes.ROCKET, true);
        Assert.Equal(["show", "hide", "done"], told);
    }
}
