namespace Velmora.Engine;

/// <summary>Lets the collector do its long work at a moment when nothing moves on the screen.</summary>
public static class Garbage
{
    /// <summary>
    /// For after much has been built that stays. The collector copies every new object twice before it leaves it alone,
    /// and would stop the game for that in the middle of play. Does nothing for a game that nobody watches.
    /// </summary>
    public static async Task settle()
    {
        if (!World.current.options.isLive)
            return;
        for (var round = 0; round < 2; round++)
        {
            await Delay.frame();
            GC.Collect(1);
        }
    }
}
