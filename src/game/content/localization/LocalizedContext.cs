using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Content.Localization;

/// <summary>A context whose values are texts by key. They follow the language until the context leaves the model.</summary>
public class LocalizedContext : DataContext
{
    private readonly ILocalizationManager _localizationManager;
    private readonly Dictionary<string, string> _localizationProperties = [];

    public LocalizedContext(ILocalizationManager localizationManager)
    {
        _localizationManager = localizationManager;
        _localizationManager.onLanguageChanged += onLanguageChanged;
        unregistered += () =>
            _localizationManager.onLanguageChanged = (_localizationManager.onLanguageChanged - onLanguageChanged)!;
    }

    /// <summary>Shows the text of a key under the name of a value.</summary>
    protected void setLocalizedValue(string value, string propertyName)
    {
        _localizationProperties[propertyName] = value;
        this[propertyName] = _localizationManager.translate(value);
    }

    /// <summary>The text shown under the name, which must have been set before.</summary>
    protected string getLocalizedValue(string propertyName) =>
        _localizationManager.translate(_localizationProperties[propertyName]);

    private void onLanguageChanged(SystemLanguage language)
    {
        foreach (var (propertyName, key) in _localizationProperties)
            this[propertyName] = _localizationManager.translate(key);
    }
}
