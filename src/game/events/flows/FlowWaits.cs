using Velmora.Game.App.Session;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events.Framework;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Flows;

/// <summary>Waits that always end, so that no flow can hold the player.</summary>
public static class FlowWaits
{
    /// <summary>Seconds that the player is kept waiting for the server.</summary>
    public const double PATIENCE = 5;

    /// <summary>A press that brings nothing for longer than this seems to have been missed.</summary>
    private const double MOMENT = 0.4;

    private static bool isOffline => GameSession.getServiceLocator() is not { } services
        || services.hasService<ISocketConnectionProvider>() && !services.getService<ISocketConnectionProvider>().isConnectionOpen;

    /// <summary>Whether the player is where the meters lead, which stay in reach while an event waits.</summary>
    private static bool isShopping => EventStage.popups.isPopupActive<ShopPopup>() || EventStage.popups.isPopupActive<MoreLivesPopup>();

    /// <summary>
    /// Waits for a request, but not long, and not at all without a connection. The request goes on by itself; its failure
    /// is logged.
    /// </summary>
    /// <returns>Whether it has succeeded.</returns>
    public static Task<bool> patiently(this Task request) => wait(request, PATIENCE);

    /// <summary>
    /// Waits for a request no longer than the player notices: after a press that something held can answer just as well.
    /// </summary>
    /// <returns>Whether it has succeeded.</returns>
    public static Task<bool> briefly(this Task request) => wait(request, MOMENT);

    /// <summary>Waits for a request's result, but not long; <paramref name="otherwise"/> where there is none in time.</summary>
    public static async Task<T> patiently<T>(this Task<T> request, T otherwise) => await request.patiently() ? request.Result : otherwise;

    /// <summary>Ends when the popup is off, however that comes about; at once where it is, or there is none.</summary>
    public static Task closed(this BasePopup? popup) => until(() => !isOpen(popup));

    /// <summary>Ends when something has happened in a popup, or the popup is off.</summary>
    /// <returns>Whether it has happened.</returns>
    public static async Task<bool> closedOr(this BasePopup? popup, Func<bool> hasHappened)
    {
        await until(() => hasHappened() || !isOpen(popup));
        return hasHappened();
    }

    /// <summary>A pause in what a popup shows, which ends with the popup.</summary>
    public static Task closedOrAfter(this BasePopup? popup, double seconds)
    {
        var end = World.current.clock.time + seconds;
        return popup.closedOr(() => World.current.clock.time >= end);
    }

    /// <summary>Closes a popup, unless it is off or on its way out already.</summary>
    public static T? hideIfOpen<T>(this IPopupManager popups) where T : BasePopup =>
        popups.getPopup<T>(false) is var popup && popup is { IsActiveOnScene: true, isHidingNow: false } ? popups.hidePopup<T>() : popup;

    /// <summary>Like <see cref="Delay.until"/>, but costs no frame where the condition holds already.</summary>
    public static Task until(Func<bool> condition) => condition() ? Task.CompletedTask : Delay.until(condition);

    private static async Task<bool> wait(Task request, double seconds)
    {
        request.forget();
        var (end, wasShopping) = (World.current.clock.realTime + seconds, isShopping);
        await until(() => request.IsCompleted || isOffline || World.current.clock.realTime > end);
        // What comes next would lie over what the player has opened meanwhile.
        if (isShopping && !wasShopping)
            await until(static () => !EventStage.popups.isAnyPopupActive());
        return request.IsCompletedSuccessfully;
    }

    private static bool isOpen(BasePopup? popup) => exists(popup) && popup.IsActiveOnScene;
}
