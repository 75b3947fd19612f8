using Velmora.Game.Match3.Model;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Match3.View.Pieces;

/// <summary>What a kind of piece has beside its picture: its animations, and for a bonus the glow and sparks around it.</summary>
public sealed record EntityLook(AnimatorController? controller, SceneObject? additionalObjects)
{
    private static readonly Shared<Dictionary<(string, DoubleBonusTypes), EntityLook>> _known = new(static () => []);

    public static EntityLook of(Entity entity)
    {
        var kind = (entity.getControllerName(), entity.doubleBonusType);
        if (_known.value.TryGetValue(kind, out var known))
            return known;
        return _known.value[kind] = new EntityLook(
            Resources.load<AnimatorController>("Animation/Controllers/GameScene/Entities/" + kind.Item1),
            entity.isBonus() ? Resources.load<SceneObject>(ENTITIES_TEMPLATES_PATH + "Additional/" + additionalOf(entity)) : null);
    }

    /// <summary>Two bonuses that have become one look like both.</summary>
    private static string additionalOf(Entity bonus) =>
        bonus.doubleBonusType == DoubleBonusTypes.NONE ? bonus.getControllerName() : bonus.doubleBonusType.ToString();
}
