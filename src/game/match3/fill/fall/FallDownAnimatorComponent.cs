using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>
/// Lets the pictures follow the pieces. A piece counts as falling until it has not moved on for the time of one move, with
/// or without a picture.
/// </summary>
public sealed class FallDownAnimatorComponent : BaseComponent
{
    /// <summary>The last move of each piece that is still on its way.</summary>
    private readonly Dictionary<Entity, FallGameFieldVO.EntityPositionData> _moves = new(ReferenceEqualityComparer.Instance);

    public void animateFalling(FallGameFieldVO plan)
    {
        if (plan.entityFallPositionData.Count == 0)
            return;
        foreach (var data in plan.entityFallPositionData.Values)
        {
            _moves[data.entity] = data;
            data.entity.behaveComponent.setIsTweenFallingFlag(true);
            (data.entity.viewComponent as IFallingEntityView)?.fall(data);
        }
        model.clock.after(animationParameters.FALLING_TIME, () => land(plan));
    }

    public override void destroy() => _moves.Clear();

    private void land(FallGameFieldVO plan)
    {
        foreach (var data in plan.entityFallPositionData.Values)
        {
            if (_moves.GetValueOrDefault(data.entity) != data)
                continue;
            _moves.Remove(data.entity);
            data.entity.behaveComponent.setIsTweenFallingFlag(false);
            if (data.entity.cell?.entity == data.entity)
                (data.entity.viewComponent as IFallingEntityView)?.land(data);
        }
    }
}
