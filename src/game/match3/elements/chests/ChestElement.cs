/*
 * Describes the chest to the rules, the views and the level checks. Its single hit point falls
 * only through ChestDamageBehaviour, and findFault uses hasKeyAbove to report a chest that no key
 * on the field can reach.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Checks;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Chests;

/// <summary>A chest with a reward, which only a key opens.</summary>
public static class ChestElement
{
    /// <summary>
    /// There is no lastHit because ChestOpener notes the reward before it deals the blow that
    /// spends the hit point.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('E', "(7)", "chest with a reward, opened by a key from above"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 24,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Key,
        hitPoints = new HitPoints(1, 1, areShown: false),
        ownDamage = static (_, damage) => new ChestDamageBehaviour(damage.changeCellModifierHitPoints),
        lastHit = null,
        goal = null,
        counted = CountedHits.None,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Never,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: null, hit: null, destroy: SoundKeys.CHEST_DESTROY),
        picture = ElementPicture.Standing,
        findFault = static (plan, chest, _) => hasKeyAbove(plan, chest) ? null : "has no key above it",
    };

    /// <summary>Keys fall straight down only, or come through a portal.</summary>
    private static bool hasKeyAbove(LevelPlan plan, LevelCell chest)
    {
        // Climbs from the cell above the chest, as y grows downwards: a chest at (3, 5) looks at
        // (3, 4), then (3, 3). The first position without a cell ends the search. At a portal, a
        // key anywhere on the field is enough.
        for (var at = chest.gridPosition + (0, -1); plan.cellAt(at) is { } cell; at += (0, -1))
            if (cell.entity?.entityType == EntityTypes.KEY
                || plan.has(at, CellModifierTypes.PORTAL) && plan.cells.Any(static any => any.entity?.entityType == EntityTypes.KEY))
                return true;
        return false;
    }
}
