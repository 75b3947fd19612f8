using Velmora.Game.Content.Localization;

namespace Velmora.Game.Startup;

/// <summary>Picks what is said while there is no game yet that has its texts.</summary>
public static class EarlyWords
{
    /// <param name="folder">Where the game keeps its settings, and with them the player's language.</param>
    public static string choose(string folder, string en, string ru) =>
        LanguageSettings.find(StoredSettings.read(folder)) == SystemLanguage.Russian ? ru : en;
}
