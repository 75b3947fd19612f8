using Velmora.Desktop;

namespace Velmora.Tools.Measure;

/// <summary>Plays the game in its window by itself, measures it on the way, and closes it in the end.</summary>
internal abstract class Measurement : IGameObserver
{
    /// <summary>Whether the walk has ended and everything has kept its limit.</summary>
    public bool isGood { get; protected set; }

    public void onStart(World world) => measure(world).forget();

    public virtual void onPicture(FrameCost cost)
    {
    }

    protected abstract Task walk(GameDriver game);

    private async Task measure(World world)
    {
        try
        {
            await walk(GameDriver.beside(world));
        }
        finally
        {
            world.quit();
        }
    }
}
