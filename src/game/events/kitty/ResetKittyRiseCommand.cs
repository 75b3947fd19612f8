using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Kitty;

/// <summary>Takes a tester out of the climb.</summary>
public sealed class ResetKittyRiseCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetKittyRise";
}
