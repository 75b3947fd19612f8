namespace Velmora.Game.Events.Framework.Screens;

/// <summary>
/// The header of an event that fills the window. In a narrow one it does without its emblem, and moves up into that place.
/// </summary>
public sealed class WorldHeader : Component
{
    private const float NARROWEST_FOR_EMBLEM = 1.7f;

    [Field] private SceneObject _emblem = null!;
    [Field] private float _narrowLift;

    protected override void onEnabled() => onFrame();

    protected override void onFrame()
    {
        var hasRoom = Screen.width >= NARROWEST_FOR_EMBLEM * Screen.height;
        if (hasRoom == _emblem.activeSelf)
            return;
        _emblem.setActive(hasRoom);
        transform.anchoredPosition += new System.Numerics.Vector2(0, hasRoom ? -_narrowLift : _narrowLift);
    }
}
