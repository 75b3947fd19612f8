namespace Velmora.Game.Match3.Matching;

/// <summary>Writes down what a search has found, for those who look into the command that searched.</summary>
internal static class MatchLog
{
    public static void write(List<RawCombination> groups, List<Combination> combinations, Action<string> log)
    {
        log("Raw Combinations count = " + groups.Count);
        for (var i = 0; i < groups.Count; i++)
        {
            log($"Raw Combinations [ {i} ]");
            log($"Color = {groups[i].combinationColor}");
            log("Matrix :");
            for (var y = 0; y < groups[i].matrixSize.y; y++)
                log(string.Concat(Enumerable.Range(0, groups[i].matrixSize.x).Select(x => groups[i].rawCellMatrix[x, y] == null ? "X " : "O ")));
        }
        log("Normalized Combinations count = " + combinations.Count);
        for (var i = 0; i < combinations.Count; i++)
        {
            log($"Raw Combinations [ {i} ]");
            log($"Type = {combinations[i].type}");
            log("Cells in combination = " + combinations[i].cells.Count);
        }
    }
}
