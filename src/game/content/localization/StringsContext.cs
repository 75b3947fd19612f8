using Velmora.Game.Content.Configs;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Content.Localization;

/// <summary>Every text of the game under its key, so that a label can bind to it.</summary>
public sealed class StringsContext(IConfigProvider configProvider, ILanguageSettings languageSettings) : DataContext
{
    public const string NAME = "strings";

    /// <summary>Writes all texts in the current language. An empty one shows in English.</summary>
    public void fill()
    {
        var language = (int)languageSettings.getLanguage();
        foreach (var (key, texts) in configProvider.getConfig<LocalizationConfig>().strings)
        {
            string? text = null;
            if (texts?.TryGetValue(language, out text) == true && string.IsNullOrEmpty(text))
                text = texts.GetValueOrDefault((int)SystemLanguage.English);
            this[key] = text;
        }
    }
}
