using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>Bottles and jam jars: what they hold lands on the field when they break.</summary>
public static class BottleElements
{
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
    };

    public static readonly ElementDescription jar = new()
    {
        letter = new ElementLetter('J', "B(3c2,2b)", "jam jar: three cookies of two hit points and two bombs; also R ~ i n a q", isColored: true),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 16,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 3),
        ownDamage = static (cell, damage) => new BottleV2DamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = static (cell, _) => cell.raiseBottleV2WasDestroyed(),
        goal = new ElementGoal(Target.RemoveTypes.BOTTLE_V2, "bottle_v2_MULTICOLOR_3"),
        counted = CountedHits.Last,
        serves = static goal => goal.isCookie() || goal.isBall() || goal.isIngredient(),
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Closed,
        gliders = GliderAim.First,
        worth = new ElementWorth(0),
        sounds = new ElementSounds(select: SoundKeys.BOTTLE_SELECT, hit: SoundKeys.BOTTLE_ACTION, destroy: SoundKeys.BOTTLE_ACTION),
        picture = ElementPicture.Standing,
        feelsColor = static (bottle, color) => bottle.color == color || bottle.color == GemColors.MULTICOLOR,
    };

    /// <summary>Marks where the contents of jars land first.</summary>
    public static readonly ElementDescription landing = new()
    {
        letter = new ElementLetter(',', "", "what jars hold lands here first"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.UNDEFINED,
        order = 2,
        room = PieceRoom.Held,
        cover = StatueCover.Forever,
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
        worth = new ElementWorth(0),
        sounds = ElementSounds.silent,
        picture = ElementPicture.None,
    };
}
