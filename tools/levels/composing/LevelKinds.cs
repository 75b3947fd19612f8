using Velmora.Game.Match3.Elements.Checks;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels.Composing;

/// <summary>The kinds of element that a player meets in a level.</summary>
public static class LevelKinds
{
    /// <summary>More at once are a crowd.</summary>
    public const int MOST = 4;

    /// <summary>Marks for the rules that no player sees.</summary>
    private static readonly CellModifierTypes[] _unseen = [CellModifierTypes.BIRD_HOUSE_TS, CellModifierTypes.BOTTLE_V2_TS,
        CellModifierTypes.INITIAL_GENERATION_BLOCKER];

    /// <summary>What a player has to mind: the kinds of element, and the goals.</summary>
    public static int countThings(LevelVO level) => of(level).Count + level.LT!.Length;

    /// <summary>The part of the cells on which more than a plain piece lies.</summary>
    public static double fullnessOf(LevelVO level)
    {
        var plan = new LevelPlan(level);
        return plan.cells.Count(cell => plan.elementsAt(cell.gridPosition).Any(static element => !_unseen.Contains(element.cellModifierType))
            || cell.entity is { entityType: not (EntityTypes.NONE or EntityTypes.GEM) } or { modifiers.Length: > 0 }) / (double)level.gameField!.Length;
    }

    public static HashSet<Enum> of(LevelVO level) =>
    [
        .. level.gameField!.SelectMany(static cell => cell.modifiers ?? [])
            .Select(static element => element.cellModifierType).Except(_unseen).Cast<Enum>(),
        .. level.gameField!.Select(static cell => cell.entity?.entityType ?? EntityTypes.NONE)
            .Except([EntityTypes.NONE, EntityTypes.GEM, EntityTypes.BONUS]).Cast<Enum>(),
        .. level.gameField!.SelectMany(static cell => cell.entity?.modifiers ?? []).Select(static cover => cover.entityModifierType).Cast<Enum>(),
    ];
}
