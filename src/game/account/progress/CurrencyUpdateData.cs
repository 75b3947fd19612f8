using Newtonsoft.Json;
using Velmora.Game.Economy;

namespace Velmora.Game.Account.Progress;

/// <summary>The part of the progress that an update of the wallet sends.</summary>
public class CurrencyUpdateData(CurrencyContainer currencies)
{
    [JsonProperty("Currencies")] public CurrencyContainer currencies = currencies;
}
