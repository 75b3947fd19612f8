namespace Velmora.Server.Neighbours;

/// <summary>
/// The time by which events and neighbours live. When the machine's clock falls back, it goes on from its latest moment, and is that
/// clock's again once it is set right.
/// </summary>
public static class WorldClock
{
    private const int SMALLEST_CORRECTION = 10;

    /// <summary>The present moment in Unix seconds, never earlier than one that was given before.</summary>
    public static int now(CommandRequest request)
    {
        var row = request.database.find("SELECT latest, lead FROM world_clock")!;
        var (server, machine, latest) = (request.server, request.now, row.number("latest"));
        var seen = (machine, server.options.passedSeconds?.Invoke() ?? 0);
        var lead = Math.Max(Math.Max(0, row.number("lead") - countSetAhead(server, seen)), latest - machine);
        request.database.whenStored(() => (server.clockLead, server.clockSeen) = (lead, seen));
        if (machine + lead != latest || lead != row.number("lead"))
            request.database.run("UPDATE world_clock SET latest = @0, lead = @1", machine + lead, lead);
        return machine + lead;
    }

    /// <summary>By how many seconds the machine's clock has gone on without time passing.</summary>
    private static int countSetAhead(GameServer server, (int machine, double passed) now) =>
        server.options.passedSeconds != null && server.clockSeen is { } before
            && now.machine - before.machine - (int)(now.passed - before.passed) is > SMALLEST_CORRECTION and var seconds
            ? seconds
            : 0;
}
