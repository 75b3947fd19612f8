namespace Velmora.Server.Neighbours;

/// <summary>The time by which events and neighbours live. When the machine's clock falls back, it goes on from its latest moment.</summary>
public static class WorldClock
{
    /// <summary>The present moment in Unix seconds, never earlier than one that was given before.</summary>
    public static int now(CommandRequest request)
    {
        var row = request.database.find("SELECT latest, lead FROM world_clock")!;
        var (machine, latest) = (request.now, row.number("latest"));
        var lead = Math.Max(row.number("lead"), latest - machine);
        request.database.whenStored(() => request.server.clockLead = lead);
        if (machine + lead != latest || lead != row.number("lead"))
            request.database.run("UPDATE world_clock SET latest = @0, lead = @1", machine + lead, lead);
        return machine + lead;
    }
}
