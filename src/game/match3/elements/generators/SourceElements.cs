/*
 * Describes the two sources of new pieces as data. Neither can be hit or removed, so both have no
 * hit points, goal or hammer damage, and no statue may lie under them. They differ in where the
 * piece appears: a generator's cell is closed and feeds the cell below, while a spawner's own cell
 * holds pieces. Each findFault checks a level plan and gives a text for a bad placement, or null.
 */
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Generators;

/// <summary>What new pieces come out of.</summary>
public static class SourceElements
{
    /// <summary>
    /// Rows grow downwards, so (0, 1) is the cell below. The way out is shut if that cell is absent
    /// or if a wall is noted on either side of the shared edge, so both cells are asked.
    /// </summary>
    public static readonly ElementDescription generator = new()
    {
        letter = new ElementLetter('A', "(NUTS_2,3)", "generator whose every third piece is such; A alone gives gems:\nCOOKIE_1..3 NUTS_1..3 BALL_1..3 ICE_1..2 VERT_ROCKET HORIZ_ROCKET GLIDER BOMB RANDOM_BONUS"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 25,
        room = PieceRoom.Closed,
        cover = StatueCover.Forever,
        hitBy = HitKinds.None,
        hitPoints = null,
        ownDamage = null,
        lastHit = null,
        goal = null,
        counted = CountedHits.None,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Stops,
        gliders = GliderAim.Never,
        worth = new ElementWorth(0, isPerHit: false),
        sounds = ElementSounds.silent,
        picture = ElementPicture.Standing,
        findFault = static (plan, cell, _) =>
            plan.cellAt(cell.gridPosition + (0, 1)) is not { } below || below.cellWalls.HasFlag(Directions.UP)
            || cell.cellWalls.HasFlag(Directions.DOWN)
                ? "has no way out below it"
                : null,
    };

    /// <summary>
    /// Gloves without Reshuffles: the glove may put a piece here, but a reshuffle takes none away.
    /// The plan is at fault without a crystal setting, with a period of 0 or less, or with a wall
    /// on the cell's upper edge.
    /// </summary>
    public static readonly ElementDescription spawner = new()
    {
        letter = new ElementLetter('V', "(4)", "every fourth new piece here is a crystal"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 2,
        room = PieceRoom.Gloves,
        cover = StatueCover.Forever,
        hitBy = HitKinds.None,
        hitPoints = null,
        ownDamage = null,
        lastHit = null,
        goal = null,
        counted = CountedHits.None,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0),
        sounds = ElementSounds.silent,
        picture = ElementPicture.Standing,
        findFault = static (_, cell, spawner) =>
            spawner.spawnerDrop is not { type: SpawnerTypes.CRYSTAL, period: > 0 } || cell.cellWalls.HasFlag(Directions.UP)
                ? "can make no crystals"
                : null,
    };
}
