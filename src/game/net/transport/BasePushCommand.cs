namespace Velmora.Game.Net.Transport;

/// <summary>What every message that the server sends of its own accord carries.</summary>
public class BasePushCommand
{
    public string? s;

    /// <summary>The name of the message.</summary>
    public string? c;

    public string? u;

    /// <summary>The server's clock, in Unix seconds.</summary>
    public long ts;
}
