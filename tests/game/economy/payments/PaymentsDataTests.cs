using Velmora.Game.Economy;
using Velmora.Game.Economy.Payments;
using Xunit;

namespace Velmora.Tests.Game.Economy.Payments;

public sealed class PaymentsDataTests
{
    /// <summary>Whoever can't pay stays a debtor, and what both progresses have gone on from is paid already.</summary>
    [Theory]
    [InlineData(500, false, 400, true)]
    [InlineData(99, false, 99, false)]
    [InlineData(99, true, 99, true)]
    public void aDebtIsNotedOnlyByWhoPaysIt(int crystals, bool isShared, int left, bool isNoted)
    {
        var other = new PaymentsData { paid = ["gift"], costs = { ["gift"] = new CurrencyContainer { crystals = 100 } } };
        var (own, purse) = (new PaymentsData(), new CurrencyContainer { crystals = crystals });
        Assert.Equal(isNoted, own.learnFrom(other, purse, isShared ? other : new PaymentsData()));
        Assert.Equal((left, isNoted), (purse.crystals, own.paid.Contains("gift")));
        // A third copy learns the price too.
        Assert.Equal(isNoted, own.costs.ContainsKey("gift"));
    }

    [Fact]
    public void whoHasPlayedForMonthsStillLearnsWhatWasPaidLately()
    {
        var own = new PaymentsData { paid = [.. Enumerable.Range(1, RewardPayer.MOST_NOTES).Select(static number => $"old/{number}")] };
        var other = new PaymentsData { paid = [.. own.paid.Skip(1), "new"] };
        own.learnFrom(other, new CurrencyContainer(), null);
        Assert.Equal(other.paid, own.paid);
    }
}
