/*
 * Describes the trellis, which no blow wears down: it has no hit points and feels no hits.
 * ColoredWallComponent counts the gems and removes it from its cells.
 */
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.ColoredWalls;

/// <summary>A trellis over several cells, which opens when enough gems of its colour have come.</summary>
public static class ColoredWallElement
{
    /// <summary>
    /// The order of tests in findFault matters: colorOf gives NONE for a missing target and
    /// hasColor rejects NONE, so limit is read only when a target exists. With a colorLimit of 4, a
    /// wall that asks for colour number 5 is a fault.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('Z', "R12(2x3)",
            "trellis, to the right and down, that twelve red gems open; z puts any gem under it", isColored: true),
        cellLayer = Cell.ModifierLayers.TOP,
        drawingLayer = Modifier.ModifierLayers.TOP,
        order = 28,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.None,
        hitPoints = null,
        ownDamage = null,
        lastHit = null,
        goal = null,
        counted = CountedHits.None,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = ElementSounds.silent,
        picture = ElementPicture.Standing,
        span = null,
        fadeTime = 1,
        findFault = static (plan, _, wall) => wall.size.x < 1 || wall.size.y < 1 ? "has no size"
            : !plan.hasColor(ColoredWallComponent.colorOf(wall)) || wall.coloredWallTarget!.limit < 1
                ? "asks for no gems that the level plays with"
                : null,
    };
}
