using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Scene.Ui;

/// <summary>Asks the player whether to pay animation credits for a variant, and buys it.</summary>
internal static class AnimationOffer
{
    /// <param name="itemId">The furniture.</param>
    /// <param name="variant">Its variant.</param>
    /// <param name="look">The description of that.</param>
    /// <param name="onDeclined">Called when the player says no, or can't pay.</param>
    /// <param name="onBought">Called when it is paid.</param>
    public static void show(string itemId, int variant, RoomItemConfig look, Action onDeclined, Action onBought)
    {
        if (RoomServices.data!.buyItem(itemId, RoomServices.priceOf(look.variativeItemPrice), variant))
            onBought();
        else
            onDeclined();
    }
}
