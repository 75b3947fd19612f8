using System.Numerics;

namespace Velmora.Game.Economy.Flights;

/// <summary>Lets an amount of one currency fly to the wallet bar.</summary>
public interface IWinRewardFlyController : IFlyController
{
    /// <summary>So many icons are about to set out. Their shares need not add up to the amount.</summary>
    event Action<int>? sendCurrencyToFly;

    event Action? lastItemSent;

    void AddLastItemFlyEndCallbackListener(Action action);

    void launchFlyingCurrency(Vector3 startPos, Vector3 endPosition, int currencyAmount, CurrencyTypes currencyType,
        bool ignoreMaxObjectsRestriction);

    /// <summary>Ends it with its icons and its object.</summary>
    void destroy();
}
