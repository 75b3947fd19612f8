using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy;

/// <summary>What the player owns of each currency.</summary>
[KeepsUnknown]
public sealed class CurrencyContainer
{
    public int coins;
    public int crystals;
    public int bonusCredits;
    public int animationCredits;
    [JsonProperty("helperTickets")] public int tickets;

    public CurrencyContainer createCopy() => (CurrencyContainer)MemberwiseClone();

    /// <summary>What is missing since an earlier moment; null when nothing is.</summary>
    public CurrencyContainer? findLoss(CurrencyContainer before)
    {
        var loss = new CurrencyContainer
        {
            coins = Math.Max(0, before.coins - coins),
            crystals = Math.Max(0, before.crystals - crystals),
            bonusCredits = Math.Max(0, before.bonusCredits - bonusCredits),
            animationCredits = Math.Max(0, before.animationCredits - animationCredits),
            tickets = Math.Max(0, before.tickets - tickets),
        };
        return loss.coins + loss.crystals + loss.bonusCredits + loss.animationCredits + loss.tickets > 0 ? loss : null;
    }

    /// <returns>False when there is too little; nothing is taken then.</returns>
    public bool tryToTake(CurrencyContainer price)
    {
        if (findLoss(price) != null)
            return false;
        coins -= price.coins;
        crystals -= price.crystals;
        bonusCredits -= price.bonusCredits;
        animationCredits -= price.animationCredits;
        tickets -= price.tickets;
        return true;
    }
}
