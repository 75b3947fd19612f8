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
    [InlineData("a win for kitten and rafts", 9)]
    [InlineData("a win for the club", 9)]
    [InlineData("a lost only try", 5)]
    [InlineData("bought moves", 3)]
    [InlineData("moves for money", 5)]
    [InlineData("chosen boosters", 5)]
    [InlineData("a box", 1.5)]
    [InlineData("a keepsake", 12)]
    [InlineData("the last level's gift", 4)]
    [InlineData("a sign-in to another home", 3)]
    public void howeverTheGameEndsThePlayerHasWhatTheDeedBrings(string name, double step)
    {
        using var trial = new Trial(Deeds.all.Single(deed => deed.name == name));
        var faults = trial.run(step);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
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
