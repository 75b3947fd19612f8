using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Cup;

/// <summary>Takes a tester out of the cup.</summary>
public sealed class ResetDesignersCupEventCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "resetDesignersCupEvent";
}
