/*
 * Passes a blow on to the hit point callback only if its type is KEY_CHEST, which ChestOpener
 * deals; colour and neighbourhood are ignored.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Chests;

/// <summary>Nothing but its key opens a chest.</summary>
public sealed class ChestDamageBehaviour(Action changeCellModifierHitPoints) : ISpecialDamageBehaviour
{
    public void apply(GemColors destroyColor, EntityExplosionTypes explType, bool isNeighbor)
    {
        if (explType == EntityExplosionTypes.KEY_CHEST)
            changeCellModifierHitPoints();
    }
}
