using Velmora.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>What a kind of piece has beside its picture: its animations, and for a bonus the glow and sparks around it.</summary>
public sealed record EntityLook(AnimatorController? controller, SceneObject? additionalObjects)
{
    private static readonly Shared<Dictionary<string, EntityLook>> _known = new(static () => []);

    public static EntityLook of(Entity entity)
    {
        var kind = entity.getControllerName();
        if (_known.value.TryGetValue(kind, out var known))
            return known;
        return _known.value[kind] = new EntityLook(
            Resources.load<AnimatorController>("Animation/Controllers/GameScene/Entities/" + kind),
            entity.isBonus() ? Resources.load<SceneObject>("Prefabs/GameScene/Entities/Additional/" + kind) : null);
    }
}
