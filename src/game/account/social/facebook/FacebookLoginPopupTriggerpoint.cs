using Velmora.Game.Account.Cohorts;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Rooms.Screens;

namespace Velmora.Game.Account.Social.Facebook;

/// <summary>Decides, when the room has been loaded, whether to offer the login: once a day, on some days of a new player.</summary>
public sealed class FacebookLoginPopupTriggerpoint : IGameTriggerpoint
{
    /// <summary>The stored setting with the day on which it was last offered.</summary>
    public const string LAST_OFFER_KEY = "FACEBOOK_FCD";

    public FacebookLoginPopupTriggerpoint(IServiceLocator services, int minFCD, int maxFCD)
    {
        var (days, facebook, settings) =
            (services.getService<IFCDMonitor>(), services.getService<IFacebookManager>(), World.current.settings);
        _ = new QuietMoment(services, isDue, () =>
        {
            settings.setInt(LAST_OFFER_KEY, days.currentFCD);
            // A game that is killed later must not offer it again on the same day.
            settings.save();
            fulfilled?.Invoke();
        });

        bool isDue() => facebook.isAvailable && !facebook.isLoggedIn()
            && days.currentFCD >= minFCD && days.currentFCD <= maxFCD && settings.getInt(LAST_OFFER_KEY, -1) < days.currentFCD;
    }

    public event Action? fulfilled;
}
