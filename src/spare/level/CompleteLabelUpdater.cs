namespace Velmora.Spare.Level;

/// <summary>A label on the banner of a won level that is seen once, for a moment. No template has it today.</summary>
public sealed class CompleteLabelUpdater : Component
{
    private const float HIDE_LABEL_DELAY = 1.8f;

    protected override void onCreated() => World.current.delays.add(HIDE_LABEL_DELAY, false, () => sceneObject.setActive(false));
}
