using Velmora.Game.App.Platform;

namespace Velmora.Game.Settings.Support;

/// <summary>Takes the player from the settings to the support.</summary>
public static class SupportRedirector
{
    public enum RedirectTypes
    {
        Complain = 0,
        RequestDeleteUser = 1,
    }

    public static void redirect(RedirectTypes type) =>
        SupportPage.open(type == RedirectTypes.RequestDeleteUser ? [("request_type", "delete")] : []);
}
