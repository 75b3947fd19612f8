using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Offers;

/// <summary>The double offer: its icon in the room, its popup, and the bunting above it.</summary>
public sealed class OffersContext : DataContext
{
    public const string NAME = "offers";

    private readonly IServiceLocator _services;

    public OffersContext(IServiceLocator services, IDoubleOffersController controller, Func<IPopupManager> getPopupManager)
    {
        _services = services;
        var features = services.getService<IFeatureStatusProvider>();
        if (controller.hasOffers())
            instantiateOffers(controller.offerData);
        onFeatureUnlocked(features.isFeatureUnlocked(GameFeatures.DOUBLE_OFFERS));
        features.addListener(GameFeatures.DOUBLE_OFFERS, onFeatureUnlocked);
        controller.onOffersEnabled += offers =>
        {
            if (!features.isFeatureUnlocked(GameFeatures.DOUBLE_OFFERS) || offers.isNull())
                return;
            isIconVisible = true;
            instantiateOffers(offers);
        };
        controller.onOffersDisabled += type => isIconVisible &= type != OfferType.DoubleOffer;
        setValue<Action>(() => getPopupManager().showPopup<OfferPopup>(), "openPopup");
        setValue(config.icon.Length > 0 ? config.getIconUrl() : "", "iconUrl");

        void onFeatureUnlocked(bool isUnlocked) => isIconVisible = isUnlocked && controller.hasOffers();
    }

    public bool isIconVisible { get => getValue<bool>(); private set => setValue(value); }

    private OffersConfig config => _services.getService<IConfigProvider>().getConfig<OffersConfig>();

    public void showHeader() => setValue(GameVisualConstants.SHOW_TRIGGER_KEY, "headerTrigger");

    public void hideHeader() => setValue(GameVisualConstants.HIDE_TRIGGER_KEY, "headerTrigger");

    private void instantiateOffers(OfferData offers)
    {
        setValue(config.tryToGetComboOffer(offers.comboId, out var combo) && combo.header.Length > 0
            ? combo.getHeaderUrl()
            : "", "headerUrl");
        registerContext("first", new OfferContext(offers.leftOffer, _services));
        registerContext("second", new OfferContext(offers.rightOffer, _services));
    }
}
