using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View.Pieces;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>The flash in which a bonus is born. It goes along when the piece falls.</summary>
public class BonusAppearEffect : GameFieldEffect
{
    private Entity? _entity;

    protected virtual string bonusName => "Bonus";

    public override void initialize(Transform? parent = null)
    {
        name = bonusName;
        ignoreChangeAnimatorState = isEntityRelatedEffect = true;
        globalEffectLifetime = AnimationParameters.APPEAR_EFFECT_LIFETIME;
        _entity = cellForEffect?.entity;
        base.initialize(parent);
    }

    // Not as a child of the piece, which would take it along into its own pool when it goes off at once.
    protected override void onFrame()
    {
        // A piece that is suddenly far away has gone through a portal, or is another one made of the same objects.
        if (instance != null && _entity?.viewComponent is EntityView { sceneObject.isActive: true } piece
            && Vector3.Distance(piece.transform.localPosition, instance.transform.localPosition) <= Cell.SIZE)
            instance.transform.localPosition = piece.transform.localPosition;
        else
            _entity = null;
    }

    protected override void onRecycled() => _entity = null;
}
