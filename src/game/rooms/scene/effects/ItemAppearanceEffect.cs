using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Effects;

/// <summary>A burst of sparks over a box or a piece of furniture.</summary>
public sealed class ItemAppearanceEffect : Component
{
    /// <summary>Called once, at the end of the next burst.</summary>
    public Action? ended;

    [Field] private ParticleEffect _mainParticle = null!;

    private float _effectDuration;

    public void setup() => _effectDuration = _mainParticle.fullDuration;

    public void play(IRoomItem roomItem)
    {
        sceneObject.setActive(false);
        transform.position = roomItem.icon?.getIconCentralPosition() ?? roomItem.getItemSpritePosition();
        sceneObject.setActive(true);
        run(hideLater());
    }

    private IEnumerator<Wait> hideLater()
    {
        yield return Wait.seconds(_effectDuration);
        var callback = ended;
        ended = null;
        sceneObject.setActive(false);
        callback?.Invoke();
    }
}
