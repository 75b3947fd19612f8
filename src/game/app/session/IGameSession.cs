using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;
using Velmora.Game.Tracking;

namespace Velmora.Game.App.Session;

/// <summary>What services ask of the running game.</summary>
public interface IGameSession
{
    /// <summary>Whether the infrastructure services are there.</summary>
    bool areComponentsInitialized { get; set; }

    IServiceLocator serviceLocator { get; set; }

    int GetLives();

    void uploadUserData(Action<string> complete);

    void InvokeTrackingEvent(Tracking.Tracking type, TrackingParam value);

    void InvokeTrackingEvent<T>(Tracking.Tracking type, T value);

    void InvokeTrackingEvent(Tracking.Tracking type);

    void tryToBuyShopPurchase(string productId);

    void showErrorPopup(string error, ProductData? productData);
}
