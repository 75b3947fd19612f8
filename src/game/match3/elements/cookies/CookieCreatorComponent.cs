/*
 * Runs through the pieces of one fall with a counter and has the entity pool turn some new ones
 * into cookies.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Cookies;

/// <summary>Makes cookies of new pieces: in each refill, one after every so many pieces that move or enter.</summary>
public sealed class CookieCreatorComponent : BaseComponent
{
    private EntityCreatorAndPool _entityPool = null!;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        _entityPool = controller.entityPool;
    }

    public void recalculateEntities(FallGameFieldVO vo)
    {
        // Without this, a delay of zero would turn every new piece but ingredients into a cookie.
        if (model.cookieDelayCount < 1)
            return;
        var sinceLast = 0;
        foreach (var data in vo.entityFallPositionData.Values)
        {
            // With a delay of 3, the third piece qualifies; if it is old or an ingredient, the
            // next fitting one does.
            if (++sinceLast < model.cookieDelayCount || !data.isEntityNew || data.entity.isIngredient())
                continue;
            _entityPool.modifyEntityTo(data.entity, EntityTypes.COOKIE, model.cookieStartLives);
            sinceLast = 0;
        }
    }
}
