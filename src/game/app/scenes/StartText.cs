using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;

namespace Velmora.Game.App.Scenes;

/// <summary>Words for the player that may be needed before there is a localisation, or because there is none.</summary>
/// <param name="key">Their key among the game's texts.</param>
/// <param name="otherwise">What is said where that text is missing.</param>
public sealed record StartText(string key, string otherwise)
{
    /// <summary>The words in the player's language.</summary>
    public string read()
    {
        var services = GameSession.getServiceLocator();
        var text = new LocalizationManager(services.getService<IConfigProvider>(), services.getService<ILanguageSettings>()).translate(key);
        return text == key ? otherwise : text;
    }
}
