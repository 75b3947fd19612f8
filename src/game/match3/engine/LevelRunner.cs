namespace Velmora.Game.Match3.Engine;

/// <summary>Lets a level run along with the scene that shows it, and ends it with the scene.</summary>
public sealed class LevelRunner : Component
{
    public LevelController? levelController;

    protected override void onFixedStep() => levelController?.onFixedStep();

    protected override void onFrame() => levelController?.onFrame(World.current.clock.deltaTime);

    protected override void onDestroyed() => levelController?.Dispose();
}
