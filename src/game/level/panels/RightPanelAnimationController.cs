namespace Velmora.Game.Level.Panels;

/// <summary>Tells when the right panel has come in far enough for its buttons.</summary>
public sealed class RightPanelAnimationController : Component
{
    public event Action? startShowingBoosters;

    /// <summary>Called by the panel's animation.</summary>
    public void startShowBoosters() => startShowingBoosters?.Invoke();
}
