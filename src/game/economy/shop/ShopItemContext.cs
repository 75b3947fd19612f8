using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Shop;

/// <summary>One card of the shop. It follows new configurations and another language for as long as it is registered.</summary>
public abstract class ShopItemContext : DataContext
{
    protected ShopItemContext(string type, IServiceLocator services)
    {
        this.type = type;
        trigger = "";
        configs = services.getService<IConfigProvider>();
        var (monitor, texts) = (services.getService<IConfigMonitor>(), services.getService<ILocalizationManager>());
        Action<SystemLanguage> onLanguageChanged = _ => refresh();
        monitor.onConfigsUpdated += refresh;
        texts.onLanguageChanged += onLanguageChanged;
        unregistered += () =>
        {
            monitor.onConfigsUpdated -= refresh;
            texts.onLanguageChanged = (texts.onLanguageChanged - onLanguageChanged)!;
        };
    }

    /// <summary>One of <see cref="ShopContext.ShopItemTypes"/>.</summary>
    public string? type { get => getValue<string>(); private set => setValue(value); }

    public string? trigger { get => getValue<string>(); private set => setValue(value); }

    public string? imageUrl { get => getValue<string>(); private set => setValue(value); }

    protected IConfigProvider configs { get; }

    public void show() => trigger = GameVisualConstants.SHOW_TRIGGER_KEY;

    public void hide() => trigger = GameVisualConstants.HIDE_TRIGGER_KEY;

    protected abstract string getItemUrl();

    /// <summary>What has no picture has the address of a folder, which is not worth asking for.</summary>
    protected virtual void refresh() => imageUrl = getItemUrl() is var url && Path.HasExtension(url) ? url : "";
}
