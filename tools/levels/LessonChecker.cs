/*
 * Compares the tutorial steps of a level with its field and yields a sentence for each fault.
 * Steps are found under level and version, such as "12.3"; their places are then looked up in a
 * map of the field, and the first step, if it is a swap, must also achieve something there. The
 * search is lazy, so it runs only while the caller goes through the result.
 */
using Velmora.Game.Content;
using Velmora.Game.Content.Configs;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>Finds out whether the lessons of a level still fit it. They belong to one version, and point at places on its field.</summary>
public static class LessonChecker
{
    /// <summary>Three in a row, three in a column, and a square.</summary>
    private static readonly GridPosition[][] _matches = [[(1, 0), (2, 0)], [(0, 1), (0, 2)], [(1, 0), (0, 1), (1, 1)]];

    /// <summary>The lessons that ship with the game.</summary>
    public static TutorialConfig readLessons() => readLessons(BuiltInContent.readText("Data/Configs/tutorial")!);

    public static TutorialConfig readLessons(string text) => (TutorialConfig)ConfigConverter.readConfig(text, typeof(TutorialConfig));

    public static IEnumerable<string> findFaults(TutorialConfig lessons, LevelContainerVO level)
    {
        if (!lessons.tutorial.TryGetValue($"{level.level}.{level.version}", out var steps))
        {
            // The dot keeps level 1 from taking the lessons of level 12. A level with no lessons
            // under any version has no fault.
            if (lessons.tutorial.Keys.FirstOrDefault(key => key.StartsWith(level.level + ".", StringComparison.Ordinal)) is { } old)
                yield return $"it is version {level.version}, but its lessons are still those of {old}";
            yield break;
        }
        // Cells without a coloured gem are entered too, as NONE, because the keys also tell which
        // places exist.
        var field = level.data!.gameField!.ToDictionary(cell => cell.gridPosition,
            cell => cell.entity is { hasColor: true } gem ? gem.gemColor : GemColors.NONE);
        var bonuses = level.data.gameField!.Where(cell => cell.entity is { bonusType: > BonusTypes.NONE })
            .Select(cell => cell.gridPosition).ToHashSet();
        for (var i = 0; i < steps.Count; i++)
        {
            // A null step gives this fault alone: cellsOf finds no places for it, and it is no
            // swap.
            if (steps[i] == null)
                yield return $"lesson {i + 1} is of an unknown kind";
            var swap = steps[i] as TutorialConfig.SwitchEntitiesStep;
            // An empty destination marks a double tap, which needs a bonus at its start. A null
            // destination is not empty; it goes through cellsOf and is reported as beside the
            // field.
            var isDoubleTap = swap?.dstCell is [];
            // This test comes first because placeOf and makesMatch need two coordinates and
            // existing cells. Only the first lesson's swap is judged, as the map shows the field
            // before any move. Starting on a bonus is enough; otherwise the swap has to make a
            // match.
            if (!cellsOf(steps[i]).All(cell => cell is [var x, var y] && field.ContainsKey((x, y))))
                yield return $"lesson {i + 1} points beside the field";
            else if (i == 0 && swap != null && !bonuses.Contains(placeOf(swap.startCell))
                && (isDoubleTap || !makesMatch(field, placeOf(swap.startCell), placeOf(swap.dstCell))))
                yield return "the swap of its first lesson is not prepared on the field";
        }
    }

    /// <summary>All places at which a lesson points.</summary>
    private static IEnumerable<int[]> cellsOf(TutorialConfig.BaseStep? step) => step switch
    {
        TutorialConfig.SwitchEntitiesStep { dstCell: [] } tap => tap.cells.Append(tap.startCell),
        TutorialConfig.SwitchEntitiesStep swap => [.. swap.cells, swap.startCell, swap.dstCell],
        TutorialConfig.HighlightCellsStep show => show.cells,
        TutorialConfig.InGameBoosterUseStep use => use.cells,
        _ => [],
    };

    private static GridPosition placeOf(int[] cell) => (cell[0], cell[1]);

    /// <summary>
    /// Both places must be keys of the field, or the indexer throws.
    /// </summary>
    private static bool makesMatch(Dictionary<GridPosition, GemColors> field, GridPosition start, GridPosition destination)
    {
        // The swap is made in a copy, so the caller's map stays as it is for the next lessons.
        var swapped = new Dictionary<GridPosition, GemColors>(field) { [start] = field[destination], [destination] = field[start] };
        // Each pattern starts at its cell with the lowest x and y, so looking right and down finds
        // all of them. With one colour at (0,0), (1,0) and (2,1), swapping (2,1) with (2,0)
        // completes the row seen from (0,0).
        return swapped.Any(cell => cell.Value != GemColors.NONE
            && Array.Exists(_matches, match => Array.TrueForAll(match, way => swapped.GetValueOrDefault(cell.Key + way) == cell.Value)));
    }
}
