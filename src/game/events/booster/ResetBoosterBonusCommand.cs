using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Booster;

/// <summary>Starts a tester's booster bonus over.</summary>
public sealed class ResetBoosterBonusCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetBoosterBonus";
}
