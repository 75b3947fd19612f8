using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy;

/// <summary>Which currencies are paid out several times, and until when.</summary>
[KeepsUnknown]
public sealed class CurrencyMultiplierData
{
    [OmitNull, JsonProperty("CurrencyData")] public Dictionary<CurrencyTypes, int> timerEndTs = [];
    public Dictionary<CurrencyTypes, bool> enabled = [];
}
