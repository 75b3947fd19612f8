using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>On which day a bonus was last looked for.</summary>
[KeepsUnknown]
public sealed class BonusAvailableData
{
    public int lastCheckFCD;
}
