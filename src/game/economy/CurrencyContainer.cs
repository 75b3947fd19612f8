using Newtonsoft.Json;

namespace Velmora.Game.Economy;

/// <summary>What the player owns of each currency.</summary>
public sealed class CurrencyContainer
{
    public int coins;
    public int crystals;
    public int bonusCredits;
    public int animationCredits;
    [JsonProperty("helperTickets")] public int tickets;
}
