using Velmora.Game.Core.Json;

namespace Velmora.Game.Economy;

/// <summary>What has gathered in the piggy bank.</summary>
[KeepsUnknown]
public sealed class PiggyBankData
{
    public int currency;
}
