using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>On which day the player was last made an offer.</summary>
[KeepsUnknown]
public sealed class OffersData
{
    public int fcd = -1;
}
