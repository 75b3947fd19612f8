namespace Velmora.Engine;

/// <summary>
/// Lets the collector do its long work at a moment when nothing moves on the screen. A game that nobody watches doesn't ask for
/// that: others in the same process would have to wait for it.
/// </summary>
public static class Garbage
{
    /// <summary>For after a scene has gone: what it held would else be cleared away in the middle of the next one's entrance.</summary>
    public static void clearAway()
    {
        // Left to choose the moment, the runtime puts it off until it has to stop the game for it.
        if (World.current.options.isLive)
            clearAwayNow();
    }

    /// <summary>Has all garbage cleared away beside the running game. For a program with only one, on any thread.</summary>
    public static void clearAwayNow()
    {
        GC.Collect(2, GCCollectionMode.Forced, blocking: false);
        ThreadPool.UnsafeQueueUserWorkItem(static _ => FreedMemory.trim(), null);
    }

    /// <summary>
    /// For after much has been built that stays. The collector copies every new object twice before it leaves it alone,
    /// and would stop the game for that in the middle of play.
    /// </summary>
    public static async Task settle()
    {
        if (!World.current.options.isLive)
            return;
        for (var round = 0; round < 2; round++)
        {
            await Delay.picture();
            GC.Collect(1);
        }
    }
}
