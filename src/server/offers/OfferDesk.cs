using Velmora.Game.Core.Time;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Store;
using Velmora.Server.Accounts;

namespace Velmora.Server.Offers;

/// <summary>Chooses a player's offers: the pairs of one size take turns day by day, and each purchase leads to the next size.</summary>
public sealed class OfferDesk(CommandRequest request, User user)
{
    private readonly OffersConfig _config = request.content.findConfig<OffersConfig>() ?? new();

    /// <summary>The id of a pair, 0 for none.</summary>
    public int choose(OfferType type)
    {
        var step = request.database.find("SELECT combo_type FROM offer_step WHERE account_id = @0 AND type = @1", user.accountId,
            (int)type)?.number("combo_type");
        var size = (OfferComboType?)step ?? (type == OfferType.DoubleOffer ? OfferComboType.STARTER : OfferComboType.SMALL_MEDIUM);
        // Where a size has no pair, the nearest smaller one serves, and failing that a larger one.
        var pairs = _config.combos.Where(combo => combo.enabled && combo.type == type)
            .GroupBy(static combo => combo.comboType).MinBy(group => (group.Key > size, Math.Abs(group.Key - size)))?.ToList();
        return pairs == null ? 0 : pairs[Math.Max(0, request.now - user.firstSeen) / TimeUtils.SECONDS_IN_A_DAY % pairs.Count].id;
    }

    /// <returns>False when that pair holds no such offer.</returns>
    public bool notePurchase(int comboId, int offerId)
    {
        if (!_config.tryToGetComboOffer(comboId, out var combo) || offerId != combo.leftId && offerId != combo.rightId)
            return false;
        request.database.run(
            "INSERT INTO offer_step VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET combo_type = max(combo_type, @2)",
            user.accountId, (int)combo.type, Math.Min((int)combo.comboType + 1, (int)OfferComboType.MEDIUM_LARGE));
        return true;
    }

    public void reset() => request.database.run("DELETE FROM offer_step WHERE account_id = @0", user.accountId);
}
