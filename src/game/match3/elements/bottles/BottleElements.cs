/*
 * Describes the bottle and the jam jar as data, together with the delegates that run on a hit, on
 * the last hit and when a level is checked. The jar is a copy of the bottle with some values
 * replaced, so a change to the bottle also reaches the jar wherever the jar sets nothing itself,
 * as with the 1 to 3 hit points. The last hit only raises an event on the cell; the bottle
 * commands launch the contents later, from the drop histories.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Checks;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Elements.Marks;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>Bottles and jam jars: what they hold lands on the field when they break.</summary>
public static class BottleElements
{
    /// <summary>
    /// The colour rule in feelsColor matches the one in BaseBottleDamageBehaviour, so change both
    /// together. In findFault a missing list of drops is a fault, because null is not true, but an
    /// empty list passes, because TrueForAll holds for it.
    /// </summary>
    public static readonly ElementDescription bottle = new()
    {
        letter = new ElementLetter('L', "R2(b,h|v)", "bottle of a colour, with up to three bonuses; | lets chance choose", isColored: true),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 15,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 3),
        ownDamage = static (cell, damage) => new BottleDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = static (cell, _) => cell.raiseBottleWasDestroyed(),
        goal = new ElementGoal(Target.RemoveTypes.BOTTLE, "bottle"),
        counted = CountedHits.Last,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.First,
        worth = new ElementWorth(0.15f),
        sounds = new ElementSounds(select: SoundKeys.BOTTLE_SELECT, hit: SoundKeys.BOTTLE_ACTION, destroy: SoundKeys.BOTTLE_DESTROY),
        picture = ElementPicture.Standing,
        feelsColor = static (bottle, color) => bottle.color == color || bottle.color == GemColors.MULTICOLOR,
        findFault = static (plan, _, bottle) => findBadColor(plan, bottle)
            ?? (bottle.bottleDrops?.TrueForAll(static drop => drop.dropIndex is >= 0 and < Cell.BottleAdditionalData.MAX_DROP_INDEX) != true
                ? "needs a list of up to three bonuses"
                : null),
    };

    /// <summary>
    /// Must stay below the bottle: static fields are set in the order of the text, and the copy
    /// would fail on a bottle that is still null. Its check wants every drop to fall at least once
    /// and to have a colour within the level's limit, so with a colorLimit of 4 a gemColor of 5 is
    /// a fault.
    /// </summary>
    public static readonly ElementDescription jar = bottle with
    {
        letter = new ElementLetter('J', "B(3c2,2b)",
            "jam jar: three cookies of two hit points and two bombs; also R ~ i n a q", isColored: true),
        order = 16,
        ownDamage = static (cell, damage) => new BottleV2DamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = static (cell, _) => cell.raiseBottleV2WasDestroyed(),
        goal = new ElementGoal(Target.RemoveTypes.BOTTLE_V2, "bottle_v2_MULTICOLOR_3"),
        serves = static goal => goal.isCookie() || goal.isBall() || goal.isIngredient(),
        worth = new ElementWorth(0),
        sounds = new ElementSounds(select: SoundKeys.BOTTLE_SELECT, hit: SoundKeys.BOTTLE_ACTION, destroy: SoundKeys.BOTTLE_ACTION),
        findFault = static (plan, _, jar) => findBadColor(plan, jar)
            ?? (jar.bottleV2Drops?.TrueForAll(drop => drop.fallCount > 0 && drop.gemColor <= plan.level.colorLimit) != true
                ? "holds something that can't fall"
                : null),
    };

    /// <summary>Marks where the contents of jars land first.</summary>
    public static readonly ElementDescription landing = MarkElements.nothing with
    {
        letter = new ElementLetter(',', "", "what jars hold lands here first"),
        cover = StatueCover.Forever,
        carpet = CarpetRoom.Closed,
    };

    /// <summary>
    /// MULTICOLOR passes without a look at the plan. Null means no fault, which lets the callers go
    /// on to the drops with ??.
    /// </summary>
    private static string? findBadColor(LevelPlan plan, Modifier bottle) =>
        bottle.color == GemColors.MULTICOLOR || plan.hasColor(bottle.color) ? null : "has a colour that the level does not play with";
}
