using Velmora.Game.Settings.Support;

namespace Velmora.Game.Settings;

/// <summary>Takes the player to the support's page.</summary>
public sealed class SettingsSupportButton : Component
{
    public void support() => SupportRedirector.redirect(SupportRedirector.RedirectTypes.Complain);
}
