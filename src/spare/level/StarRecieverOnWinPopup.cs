using System.Numerics;

namespace Velmora.Spare.Level;

/// <summary>The place on the win popup from which stars fly. No template has it today.</summary>
public sealed class StarRecieverOnWinPopup : Component
{
    [Field] private SceneObject _parentObj = null!;

    public Vector3 getPosition() => transform.position;

    public void hideStarReciever() => get<Animator>()!.setTrigger("Hide");

    public void disactivate()
    {
        _parentObj.setActive(false);
        sceneObject.setActive(false);
        get<Animator>()!.enabled = false;
    }
}
