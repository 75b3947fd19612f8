using Velmora.Game.Core.Sound;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.Pies;

/// <summary>Pies are eaten slice by slice, and the last one sets off a wave over the field.</summary>
public static class PieElements
{
    private const int FEWEST_COLORS = 4;

    public static readonly ElementDescription pie = new()
    {
        letter = new ElementLetter('Q', "", "pie, with a slice of each colour"),
        cellLayer = Cell.ModifierLayers.BOTTOM,
        drawingLayer = Modifier.ModifierLayers.MIDDLE,
        order = 22,
        room = PieceRoom.Closed | PieceRoom.EmptyAtFirst,
        cover = StatueCover.UntilRemoved,
        hitBy = HitKinds.Beside,
        hitPoints = null,
        ownDamage = null,
        lastHit = static (cell, _) => cell.levelModel.commandRunner?.runCommand(CommandKinds.PIE_DESTROY, cell),
        goal = new ElementGoal(Target.RemoveTypes.PIE, "spinner_{0}"),
        counted = CountedHits.Last,
        serves = null,
        hammer = null,
        carpet = CarpetRoom.Open,
        gliders = GliderAim.Never,
        worth = new ElementWorth(0.5f, isPerHit: false),
        sounds = new ElementSounds(select: null, hit: SoundKeys.PIE_ACTION, destroy: SoundKeys.PIE_DESTROY),
        picture = ElementPicture.Standing,
        fadeTime = 0.4f,
        pieDamage = static (cell, damage) => new PieDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        feelsColor = static (pie, color) => pie.hasSlice(color),
        findFault =
            static (plan, _, _) => plan.level.colorLimit < FEWEST_COLORS ? $"has no picture with fewer than {FEWEST_COLORS} colours" : null,
    };

    public static readonly ElementDescription bombPie = pie with
    {
        letter = new ElementLetter('D', "12", "bomb pie of twelve slices"),
        order = 23,
        hitBy = HitKinds.Inside | HitKinds.Beside,
        hitPoints = new HitPoints(1, 99, areShown: false),
        lastHit = static (cell, _) => cell.levelModel.commandRunner?.runCommand(CommandKinds.BOMB_PIE_DESTROY, cell),
        goal = new ElementGoal(Target.RemoveTypes.BOMB_PIE, "bomb_pie"),
        carpet = CarpetRoom.Stops,
        sounds = new ElementSounds(select: null, hit: SoundKeys.BOMB_PIE_ACTION, destroy: SoundKeys.BOMB_PIE_DESTROY),
        pieDamage = static (cell, damage) => new BombPieDamageBehaviour(cell, damage.changeCellModifierHitPoints),
        feelsColor = null,
        findFault = null,
    };
}
