using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Ui;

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
            _description.text = localizationManager.getString("acceptDescription").convertToTextWithLinksWithoutColorChange();
        if (_title != null)
            _title.text = localizationManager.getString("termsTitle");
        if (_accept != null)
            _accept.text = localizationManager.getString("accept");
        appear().forget();
    }

    public void accept()
    {
        World.current.settings.setInt(ACCEPT_TERMS_AND_CONDITIONS, 1);
        World.current.settings.save();
    }

    public void hide() => sceneObject.setActive(false);

    public void acceptClicked() => onAcceptClicked?.Invoke();

    /// <summary>It is the first thing that a new player sees, so it comes whole.</summary>
    private async Task appear()
    {
        await Pictures.bring(sceneObject);
        if (!isDestroyed && !isAccepted)
            sceneObject.setActive(true);
    }
}
