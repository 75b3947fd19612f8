/*
 * Describes carpet as a floor that takes no hits, so its goal moves on when CarpetController lays
 * a new cell and counts it, not when something is struck.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Carpet;

/// <summary>Carpet spreads with every match that begins on it, and stays.</summary>
public static class CarpetElement
{
    /// <summary>
    /// CarpetRoom.Floor puts carpet into the mask that CarpetRules.canBeSpawnedIn tests, which
    /// keeps a carpeted cell from being laid and counted twice.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('C', "", "carpet; it spreads"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 8,
        room = PieceRoom.Gloves,
        cover = StatueCover.Forever,
        hitBy = HitKinds.None,
        hitPoints = null,
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.CARPET, "carpet"),
        counted = CountedHits.None,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Floor,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0),
        sounds = new ElementSounds(select: null, hit: null, destroy: null, spread: SoundKeys.CARPET_SPAWNED),
        picture = ElementPicture.Floor,
        isStruckOnTop = false,
    };
}
