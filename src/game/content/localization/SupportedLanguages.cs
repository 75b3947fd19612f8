namespace Velmora.Game.Content.Localization;

/// <summary>The languages that the player can choose, in the order in which they are offered.</summary>
public static class SupportedLanguages
{
    public static readonly IReadOnlyList<SystemLanguage> list = [SystemLanguage.English, SystemLanguage.Russian];
}
