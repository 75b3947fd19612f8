using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Login;

/// <summary>Makes an account for a device that the server does not know.</summary>
public sealed class CreateUserCommand(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "createUser";

    public readonly string fbId = "";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public int userId;
            public string? shortUserId = "";
            public int cohort;
            public bool beginnerEventsEnabled;
        }
    }
}
