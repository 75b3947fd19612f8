namespace Velmora.Host;

/// <summary>How much a host takes from whom.</summary>
public sealed record HostLimits
{
    /// <summary>Connections in all. A game has two.</summary>
    public int connections { get; init; } = 10_000;

    /// <summary>Connections from one address. Those from this machine, where tunnels and proxies end, only have the one for all,
    /// unless a proxy says for whom it asks.</summary>
    public int connectionsPerAddress { get; init; } = 100;

    /// <summary>How often each game is asked whether it is still there; it has until the next time to answer.</summary>
    public TimeSpan pingInterval { get; init; } = TimeSpan.FromSeconds(25);

    /// <summary>How long somebody may stay connected who has not shown that they are a game.</summary>
    public TimeSpan patienceWithStrangers { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>The bytes that a message may have until then.</summary>
    public int longestMessageOfStrangers { get; init; } = 8 << 10;

    /// <summary>The bytes of all that is on its way over HTTP at the same time.</summary>
    public int roomForUploads { get; init; } = 32 << 20;

    /// <summary>Those of the settings; the usual ones where nothing is set.</summary>
    public static HostLimits read()
    {
        var usual = new HostLimits();
        return usual with
        {
            connections = read("VELMORA_CONNECTIONS") ?? usual.connections,
            connectionsPerAddress = read("VELMORA_CONNECTIONS_PER_ADDRESS") ?? usual.connectionsPerAddress,
        };
    }

    private static int? read(string variable) => Environment.GetEnvironmentVariable(variable) switch
    {
        null or "" => null,
        var text when int.TryParse(text, out var number) && number > 0 => number,
        var text => throw new FormatException($"{variable} is \"{text}\", but must be a number above 0"),
    };
}
