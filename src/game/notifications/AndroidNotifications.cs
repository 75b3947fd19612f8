using Velmora.Game.Core.Constants;

namespace Velmora.Game.Notifications;

/// <summary>Gives the game's notifications their title and icons.</summary>
public sealed class AndroidNotifications : IPushNotifications
{
    public void cancelNotifications() => LocalNotifications.current.cancelAll();

    public void register()
    {
    }

    public void scheduleNotification(TimeSpan scheduledTime, string message) => LocalNotifications.current.send(new PlannedNotification(
        World.current.clock.utcNow + scheduledTime, ApplicationConstants.PRODUCT_NAME, message, "Textures/UI/app_icon",
        "Textures/UI/UILibrary/Glyphs/glyph_bell", Color.white));
}
