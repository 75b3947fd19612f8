using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Boosters;
using Xunit;

namespace Velmora.Tests.Game.Economy.Store;

public sealed class PurchasePointMonitorTests
{
    private readonly PurchasePointMonitor _monitor = new();

    [Theory]
    [InlineData(-1, PurchasePointType.ROOM_EDIT)]
    [InlineData(0, PurchasePointType.BUY_ADDITIONAL_MOVES_1)]
    [InlineData(5, PurchasePointType.BUY_ADDITIONAL_MOVES_6)]
    [InlineData(6, PurchasePointType.ROOM_EDIT)]
    public void onlyPacksThatExistAreRemembered(int failCounter, PurchasePointType expected)
    {
        _monitor.setState(PurchasePointType.ROOM_EDIT);
        _monitor.setAdditionalMoveState(failCounter);
        Assert.Equal(expected, _monitor.getState());
    }

    [Fact]
    public void eachBoosterHasItsOwnPoint()
    {
        var points = new List<int>();
        foreach (var type in Enum.GetValues<PreGameBoosterTypes>())
        {
            _monitor.setPreGameBoosterPurchaseState(type);
            points.Add((int)_monitor.getState());
        }
        foreach (var type in Enum.GetValues<InGameBoosterTypes>())
        {
            _monitor.setInGameBoosterPurchaseState(type);
            points.Add((int)_monitor.getState());
        }
        Assert.Equal([12, 13, 11, 14, 21, 24, 23, 22], points);
    }
}
