using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Net;

/// <summary>Signs a tester in; the token of the reply opens further commands over HTTP. The game never sends it.</summary>
public sealed class LoginCommand(string username, string password, string deviceId)
    : SerializableServerCommand<LoginCommand.Response>(name, deviceId)
{
    public const string name = "login";

    public readonly string login = username;
    public readonly string pass = password;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public string? token;
        }
    }
}
