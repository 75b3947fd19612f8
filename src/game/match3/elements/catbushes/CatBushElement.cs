/*
 * Describes the 2 x 2 bush, whose last hit hands over to the CAT_BUSH_DESTROY command. The grass
 * settings travel from the modifier to the command in CatBushDestroyCommandData. On a level
 * without a command runner the last hit starts nothing.
 */
using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.CatBushes;

/// <summary>A bush that leaves grass where it stood.</summary>
public static class CatBushElement
{
    /// <summary>
    /// CarpetRoom.Open keeps the bush out of the masks in CarpetRules, so by itself it doesn't stop
    /// carpet. The check in findFault looks at the gradation only if grass is enabled: 0 or 3 is
    /// then a fault, while a bush with disabledGrass passes with any number.
    /// </summary>
    public static readonly ElementDescription description = new()
    {
        letter = new ElementLetter('F', "3(2)", "cat bush of 2 x 2 cells that leaves grass of two hit points; F3 leaves none"),
        cellLayer = Cell.ModifierLayers.MIDDLE,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 12,
        room = PieceRoom.Closed,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 5),
        ownDamage = static (cell, damage) => new CatBushDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        lastHit = static (cell, bush) => cell.levelModel.commandRunner?.runCommand(
            CommandKinds.CAT_BUSH_DESTROY, new CatBushDestroyCommandData(cell, bush.catBushGrassGradation, bush.disabledGrass)),
        goal = new ElementGoal(Target.RemoveTypes.CAT_BUSH, "cat_bush_5"),
        counted = CountedHits.Last,
        serves = null,
        hammer = HammerDamageType.MIDDLE_LAYER_MODIFIER,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Goal,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = new ElementSounds(select: null, hit: SoundKeys.CAT_BUST_ACTION, destroy: null),
        picture = ElementPicture.Standing,
        span = (2, 2),
        findFault = static (_, _, bush) =>
            bush is { disabledGrass: false, catBushGrassGradation: < 1 or > 2 } ? "leaves grass that has neither 1 nor 2 hit points" : null,
    };
}
