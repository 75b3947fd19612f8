namespace Velmora.Engine;

/// <summary>
/// The moments at which a minimised window asks for the player's attention. No frames run then, so the window looks by itself.
/// </summary>
public static class Attention
{
    private static readonly Shared<List<DateTime>> _moments = new(static () => []);

    public static void askAt(DateTime utc) => _moments.value.Add(utc);

    public static void cancel() => _moments.value.Clear();

    /// <summary>Whether a moment has come since the last look.</summary>
    public static bool takeDue() => _moments.value.RemoveAll(static moment => moment <= World.current.clock.utcNow) > 0;
}
