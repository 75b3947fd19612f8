namespace Velmora.Game.Match3.View.Flights;

/// <summary>The fans of currency that fly to the wallet bar.</summary>
public sealed partial class FlyTargetsView
{
    /// <summary>So many pictures are about to set out.</summary>
    public event Action<int>? sendCoinsToFly;

    /// <summary>A picture has set out with so much.</summary>
    public event Action<int>? ItemFlyStart;

    /// <summary>A picture has arrived with so much.</summary>
    public event Action<int>? ItemFlyEnded;

    public event Action? lastCoinFlewOutCallback;

    public event Action? lastCoinFlyEndCallback;

    public FlyCurrencyHelper currencyHelper { get; private set; } = null!;

    /// <summary>All the set-up that a view outside a level needs.</summary>
    public void onlyCurrencyInitialize()
    {
        currencyHelper = sceneObject.add<FlyCurrencyHelper>();
        currencyHelper.sendCurrencyToFly += count => sendCoinsToFly?.Invoke(count);
        currencyHelper.itemFlyStartCallback += value => ItemFlyStart?.Invoke(value);
        currencyHelper.itemFlyEndCallback += value => ItemFlyEnded?.Invoke(value);
        currencyHelper.lastItemFlewOutCallback += () => lastCoinFlewOutCallback?.Invoke();
        currencyHelper.lastItemFlyEndCallback += () => lastCoinFlyEndCallback?.Invoke();
    }
}
