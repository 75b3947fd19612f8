namespace Velmora.Game.Match3.Engine;

/// <summary>Lets a level run along with the scene that shows it, and ends it with the scene.</summary>
public sealed class LevelRunner : Component
{
    private const float STEP = 1 / 60f;

    /// <summary>Absorbs the rounding of sums of frames.</summary>
    private const float TOLERANCE = 1e-4f;

    private float _time;

    public LevelController? levelController;

    /// <summary>A field keeps its pace when the game shows fewer frames.</summary>
    protected override void onFixedStep()
    {
        for (_time += World.current.clock.deltaTime; _time > STEP - TOLERANCE; _time -= STEP)
            levelController?.onFixedStep();
    }

    protected override void onFrame() => levelController?.onFrame(World.current.clock.deltaTime);

    protected override void onDestroyed() => levelController?.Dispose();
}
