/*
 * Registers a new ShopContext in the model under its NAME, with purchase as the action for a
 * clicked card.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Shop;

/// <inheritdoc cref="IShopContextInitializer"/>
public sealed class ShopContextInitializer(
    IShopManager shop, IModel model, IServiceLocator services, Func<IPopupManager> getPopupManager, Action<string> purchase)
    : IShopContextInitializer
{
    /// <summary>
    /// GameSession.Instance must exist by now, as the shop runs its movements on it.
    /// </summary>
    public void fillContext() =>
        model.registerContext(ShopContext.NAME, new ShopContext(shop, purchase, GameSession.Instance!, model, getPopupManager, services));
}
