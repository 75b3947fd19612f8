using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>Whether the player has accepted the terms.</summary>
[KeepsUnknown]
public sealed class TermsAndConditionsData
{
    public bool accepted;
}
