namespace Velmora.Game.Economy;

/// <summary>Lets the lives come back while the game runs.</summary>
public sealed class LivesManagerUpdater : Component
{
    private ILivesManager? _livesManager;

    public void initialize(ILivesManager livesManager) => _livesManager = livesManager;

    protected override void onFrame() => _livesManager?.update(World.current.clock.passedDelta);
}
