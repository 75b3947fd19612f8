using Velmora.Game.Economy;
using Velmora.Game.Match3.Boosters;
using Velmora.Tools.Trial;
using Xunit;

namespace Velmora.Tests.Tools;

/// <summary>A sample of "tools/trial", which ends every deed at every half second, and proof that it finds what it looks for.</summary>
[Collection(nameof(Long))]
public sealed class TrialTests
{
    [Theory]
    [InlineData("a won level", 6)]
    [InlineData("a lost only try", 5)]
    [InlineData("bought moves", 3)]
    [InlineData("chosen boosters", 5)]
    [InlineData("a box", 1.5)]
    [InlineData("a keepsake", 12)]
    [InlineData("the last level's gift", 4)]
    public void howeverTheGameEndsThePlayerHasWhatTheDeedBrings(string name, double step)
    {
        using var trial = new Trial(Deeds.all.Single(deed => deed.name == name));
        Assert.Equal("", string.Join('\n', trial.run(step)));
        Assert.InRange(trial.ends, 4, 12);
    }

    [Fact]
    public void aPriceThatIsTakenBeforeTheGoodsComeIsFound()
    {
        using var trial = new Trial(new Deed("a slow purchase", static async me =>
        {
            Sitting.get<ICurrencyManager>().remove(CurrencyTypes.CRYSTALS, 100);
            await me.game.seconds(2);
            Sitting.player.inGameBoosters.addBoostersByType((int)InGameBoosterTypes.HAMMER, 1, true);
            await me.game.seconds(1);
        }));
        var faults = trial.run(1);
        foreach (var end in new[] { "killed", "closed" })
            Assert.Contains(faults, fault => fault.StartsWith($"a slow purchase, {end} after 1.0 s: ") && fault.Contains("Hammers 0 instead of 1"));
    }
}
