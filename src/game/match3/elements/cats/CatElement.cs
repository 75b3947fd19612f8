/*
 * Describes the cat by data alone: with neither ownDamage nor lastHit, it adds no behaviour of its
 * own to a hit or to its removal.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Cats;

/// <summary>A sleeping cat, which only blasts in its own cell wake.</summary>
public static class CatElement
{
    /// <summary>
    /// HitKinds.Inside without Beside is what keeps matches next door from waking it.
    /// CarpetRoom.Closed means that even the blow that removes the cat lays no carpet there.
    /// ElementChecker enforces the range of hit points, so a cat with 5 is reported.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('K', "3", "cat"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 17,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside,
        hitPoints = new HitPoints(1, 4),
        ownDamage = null,
        lastHit = null,
        goal = new ElementGoal(Target.RemoveTypes.CAT, "mod_190", fliesThere: true),
        counted = CountedHits.Last,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.Third,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: SoundKeys.CAT_SELECT, hit: SoundKeys.CAT_ACTION, destroy: SoundKeys.CAT_DESTROY),
        picture = ElementPicture.Standing,
    };
}
