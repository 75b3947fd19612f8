using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks the club for lives.</summary>
public sealed class AskForLivesCommand(string deviceId, int groupId)
    : SerializableServerCommand<AskForLivesCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "askForLives";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
