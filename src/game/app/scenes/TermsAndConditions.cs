using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Ui;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.App.Scenes;

/// <summary>Asks the player to accept the terms, once on this device.</summary>
public sealed class TermsAndConditions : Component
{
    public const string ACCEPT_TERMS_AND_CONDITIONS = "TERMS_AND_CONDITIONS_KEY";

    [Field] private Label? _title;
    [Field] private Label? _description;
    [Field] private Label? _accept;

    public event Action? onAcceptClicked;

    public bool isAccepted => World.current.settings.getInt(ACCEPT_TERMS_AND_CONDITIONS) == 1;

    public void show(ILocalizationManager localizationManager)
    {
        if (_description != null)
            _description.text = describe(localizationManager).convertToTextWithLinksWithoutColorChange();
        if (_title != null)
            _title.text = textOf(localizationManager, "termsTitle", "Welcome!");
        if (_accept != null)
            _accept.text = hasPages ? textOf(localizationManager, "accept", "Accept") : textOf(localizationManager, "continue", "Continue");
        appear().forget();
    }

    /// <summary>Whether there is anything to read and to accept.</summary>
    private static bool hasPages => OpenHyperlink.isAllowed(EnvironmentLinks.addresses.TERMS_URL ?? "")
        || OpenHyperlink.isAllowed(EnvironmentLinks.addresses.PRIVACY_URL ?? "");

    public void accept()
    {
        World.current.settings.setInt(ACCEPT_TERMS_AND_CONDITIONS, 1);
        World.current.settings.saveSoon();
    }

    public void hide() => sceneObject.setActive(false);

    public void acceptClicked() => onAcceptClicked?.Invoke();

    /// <summary>Asks to read those pages that have an address in the settings, and no others.</summary>
    private static string describe(ILocalizationManager texts)
    {
        var (terms, privacy) = (EnvironmentLinks.addresses.TERMS_URL ?? "", EnvironmentLinks.addresses.PRIVACY_URL ?? "");
        var text = (OpenHyperlink.isAllowed(terms), OpenHyperlink.isAllowed(privacy)) switch
        {
            (true, true) =>
                textOf(texts, "acceptDescription", "<link={terms}>Terms of Service</link><br><link={privacy}>Privacy Policy</link>"),
            (true, false) => textOf(texts, "acceptDescriptionTerms", "<link={terms}>Terms of Service</link>"),
            (false, true) => textOf(texts, "acceptDescriptionPrivacy", "<link={privacy}>Privacy Policy</link>"),
            _ => textOf(texts, "acceptDescriptionPlain", "The game saves your progress as you play."),
        };
        return text.Replace("{terms}", terms, StringComparison.Ordinal).Replace("{privacy}", privacy, StringComparison.Ordinal);
    }

    /// <summary>Nobody can accept an empty page, so there are words also where the texts are missing.</summary>
    private static string textOf(ILocalizationManager texts, string key, string otherwise) =>
        texts.getString(key) is { Length: > 0 } text ? text : otherwise;

    /// <summary>It is the first thing that a new player sees, so it comes whole.</summary>
    private async Task appear()
    {
        await Pictures.bring(sceneObject);
        if (!isDestroyed && !isAccepted)
            sceneObject.setActive(true);
    }
}
