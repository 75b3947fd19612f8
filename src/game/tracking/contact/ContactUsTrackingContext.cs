using Velmora.Game.Settings.Support;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Tracking.Contact;

/// <summary>Feeds the button with which a player whose game doesn't load turns to the support.</summary>
public sealed class ContactUsTrackingContext : DataContext
{
    public const string Name = "contactUsTracking";

    public ContactUsTrackingContext(Action upload) => this["contactUs"] = () =>
    {
        ContactUsMessageDataSender.sendContactUsDataForTransitionScreen();
        upload();
    };
}
