using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;
using Velmora.Game.Economy.Store;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Economy.Offers;

/// <summary>Special offers, and the pairs in which they are shown.</summary>
[Config(ConfigNames.OFFER_CONFIG)]
public sealed class OffersConfig : BaseConfig
{
    public string icon = "";
    public List<OfferComboItem> combos = [];
    public List<OfferItem> offersPool = [];

    public override string? findFault() =>
        offersPool.Exists(static offer => offer.id == 0 || offer.storePurchaseId == "" || offer.rewardId == 0)
            ? "an offer has no id, no storePurchaseId or no rewardId"
            : combos.Exists(static combo => combo.id == 0 || combo.leftId == 0 || combo.rightId == 0)
            ? "a combo has no id, no leftId or no rightId"
            : null;

    /// <summary>The address of the picture on the offers' icon.</summary>
    public string getIconUrl() => URLUtils.assembleUrl(icon);

    public IEnumerable<OfferItem> getOffers() => offersPool;

    public OfferItem? getOffer(int offerId) => offersPool.Find(offer => offer.id == offerId);

    public IEnumerable<OfferComboItem> getCombos() => combos;

    public bool tryToGetComboOffer(int comboId, [NotNullWhen(true)] out OfferComboItem? combo)
    {
        combo = combos.Find(one => one.id == comboId);
        return combo != null;
    }

    public bool tryToGetOfferByProductId(string productId, [NotNullWhen(true)] out OfferItem? offer)
    {
        offer = offersPool.Find(one => one.productId == productId);
        return offer != null;
    }

    public sealed class OfferItem
    {
        [OmitNull] public int id;
        public string storePurchaseId = "";
        public int rewardId;
        public string graphics = "";
        public float x;
        public float y;

        /// <summary>The place of the offer in its layout.</summary>
        [JsonIgnore] public Vector2 coord => new(x, y);

        [JsonIgnore] public string productId => ShopConfigUtils.getProductId(storePurchaseId);

        public string getGraphicsUrl() => URLUtils.assembleUrl(graphics);
    }

    /// <summary>Two offers side by side.</summary>
    public sealed class OfferComboItem
    {
        public int id;
        [OmitNull] public int leftId;
        [OmitNull] public int rightId;
        [OmitNull] public OfferComboType comboType;
        [OmitNull] public OfferType type;
        [OmitNull] public bool enabled;
        public string header = "";

        public string getHeaderUrl() => URLUtils.assembleUrl(header);
    }
}
