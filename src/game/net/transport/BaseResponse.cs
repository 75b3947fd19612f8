namespace Velmora.Game.Net.Transport;

/// <summary>What every reply of the game server begins with.</summary>
public class BaseResponse
{
    public ClientServerAPICodes.StatusCode status_code;

    /// <summary>The server's clock, in Unix seconds.</summary>
    public long ts;
}
