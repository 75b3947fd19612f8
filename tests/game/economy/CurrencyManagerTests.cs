using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy;
using Xunit;

namespace Velmora.Tests.Game.Economy;

public sealed class CurrencyManagerTests : IDisposable
{
    private readonly Purse _purse = new();
    private readonly List<(CurrencyTypes, int)> _changes = [];

    public CurrencyManagerTests() => _purse.wallet.onChangedCurrency += (currency, balance) => _changes.Add((currency, balance));

    public void Dispose() => _purse.Dispose();

    [Fact]
    public void addsAndTakesButNeverBelowNothing()
    {
        var wallet = _purse.wallet;
        wallet.add(CurrencyTypes.COINS, 300);
        wallet.remove(CurrencyTypes.COINS, 250);
        wallet.remove(CurrencyTypes.COINS, 51);
        wallet.add(CurrencyTypes.COINS, 0);
        wallet.add(0, 7);
        Assert.Equal([(CurrencyTypes.COINS, 300), (CurrencyTypes.COINS, 50), (CurrencyTypes.COINS, 0),
            (CurrencyTypes.COINS, 0), (0, 0)], _changes);
    }

    [Fact]
    public void tellsAllBalancesOfANewProgress()
    {
        var player = new PlayerData
        {
            currencies = new CurrencyContainer { coins = 1, crystals = 2, tickets = 3, bonusCredits = 5, animationCredits = 6 }
        };
        _purse.progress.setPlayerData(player);
        Assert.Equal([1, 2, 3, 5, 6], _changes.Select(change => change.Item2));
        Assert.Equal([1, 2, 3, 5, 6], _changes.Select(change => (int)change.Item1));
        Assert.Contains("\"helperTickets\":3", JsonMapper.write(player).Replace(" ", ""), StringComparison.Ordinal);
    }
}
