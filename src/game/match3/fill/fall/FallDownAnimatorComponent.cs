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

    private TimedCalls<FallGameFieldVO> _landing = null!;

    /// <summary>Raised when the last piece of a plan has arrived; at once for a plan without pieces.</summary>
    public event Action<FallGameFieldVO>? onPlanEnded;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _landing = new(model.clock, land);
    }

    public void animateFalling(FallGameFieldVO plan)
    {
        if (plan.entityFallPositionData.Count == 0)
        {
            onPlanEnded?.Invoke(plan);
            return;
        }
        foreach (var data in plan.entityFallPositionData.Values)
        {
            _moves[data.entity] = data;
            data.entity.behaveComponent.setIsTweenFallingFlag(true);
            (data.entity.viewComponent as IFallingEntityView)?.fall(data);
        }
        _landing.after(animationParameters.FALLING_TIME, plan);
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
        onPlanEnded?.Invoke(plan);
    }
}
