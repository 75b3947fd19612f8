namespace Velmora.Spare.Rooms;

/// <summary>Shows an object only while its own is large enough. No template has it today.</summary>
public sealed class ScaleVisibilityComponent : Component
{
    [Field] private float _scaleToShowElement = 0.8f;
    [Field] private SceneObject _objectToShow = null!;

    protected override void onFrame() => _objectToShow.setActive(transform.localScale.X > _scaleToShowElement);
}
