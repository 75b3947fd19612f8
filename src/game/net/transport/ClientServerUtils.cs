using System.Globalization;
using System.Text;
using Velmora.Game.Core.Time;

namespace Velmora.Game.Net.Transport;

/// <summary>Wraps commands into the signed envelopes that the game server accepts.</summary>
public static class ClientServerUtils
{
    private static readonly Shared<string> _signSalt = new(() => "");
    private static readonly Shared<string?> _token = new(() => "");
    private static readonly Shared<int> _secondsBehindServer = new();

    /// <summary>Mixed into every signature, so that the server can tell the requests of its own game. It is never sent.</summary>
    public static string SIGN_SALT
    {
        get => _signSalt.value;
        set => _signSalt.value = value;
    }

    /// <summary>Grants the rights of an account to requests over HTTP.</summary>
    public static string? token
    {
        get => _token.value;
        set => _token.value = value;
    }

    /// <summary>The envelope of a request over HTTP.</summary>
    public static CommandSender.CommandRequest generateRequest(BaseServerCommand command)
    {
        var t = now();
        return new CommandSender.CommandRequest(command, sign(t, SIGN_SALT), t, token);
    }

    /// <summary>The envelope of a request over the socket, with an id of its own each time.</summary>
    public static SocketCommandSender.CommandRequest generateRequest(BaseServerCommand command, string commandName)
    {
        var t = now();
        return new SocketCommandSender.CommandRequest(command, sign(t, SIGN_SALT), t, commandName, Guid.NewGuid().ToString());
    }

    /// <summary>Signs by the server's clock from now on: it takes no request that looks old.</summary>
    public static void signByServerTime(int serverTime) => _secondsBehindServer.value += serverTime - now();

    /// <summary>The signature of a request made at that moment.</summary>
    public static string sign(int t, string salt) => MD5(t.ToString(CultureInfo.InvariantCulture) + salt);

    /// <summary>The MD5 digest of a text, in lower-case hexadecimal digits.</summary>
    public static string MD5(string s) =>
        Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(Encoding.UTF8.GetBytes(s)));

    private static int now() => unchecked(TimeUtils.getUnixTimestamp() + _secondsBehindServer.value);
}
