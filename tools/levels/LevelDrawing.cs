/*
 * Writes a level as lines of settings, an empty line and a grid of words, one for each cell, and
 * reads such a text into an existing level. CellLetters handles the single words, with a new
 * instance for each drawing. The settings are written by writeSettings and read by readSetting,
 * which must know the same words. Reading sets the cells before the goals, because the limits of
 * the goals are counted on the finished field. A running LevelModel is drawn by copying it into a
 * LevelVO first.
 */
using System.Text;
using Velmora.Game.Level;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tools.Levels;

/// <summary>Levels as drawings in letters, there and back.</summary>
public static class LevelDrawing
{
    /// <summary>
    /// The least width of a column, including the blank after its word.
    /// </summary>
    private const int COLUMN_WIDTH = 4;

    /// <summary>
    /// Each setting ends with a line break and each row begins with one. Together they make the
    /// empty line at which read tells settings from field.
    /// </summary>
    public static string draw(LevelVO level) => string.Concat(writeSettings(level).Select(line => line + "\n")) + drawCells(level);

    /// <summary>
    /// A field as it stands now, to be looked at: large elements are in all their cells, and '.' is a cell without a piece.
    /// </summary>
    public static string drawField(LevelModel model) => drawCells(new LevelVO
    {
        levelSize = [model.levelSize.x, model.levelSize.y],
        gameField = [.. model.getAllCells().Select(cell => new LevelCell
        {
            position = [cell.positionInModel.x, cell.positionInModel.y],
            modifiers = [.. cell.getAllModifiers()],
            entity = cell.entity is not { } piece ? null
                : new LevelEntity { type = piece.type, subtype = piece.hasHP() ? piece.hp : piece.subtype, _hp = piece.hp,
                    modifiers = [.. piece.getAllModifiers()] },
        })],
    });

    private static string drawCells(LevelVO level)
    {
        var text = new StringBuilder();
        var letters = new CellLetters();
        // Two cells at the same position make ToDictionary throw.
        var words = level.gameField!.ToDictionary(cell => cell.gridPosition, letters.write);
        // A column is as wide as its longest word and one blank: a word of five letters gives 6, a
        // single letter still 4. The appended minimum also keeps Max from failing on a column
        // without cells.
        var widths = Enumerable.Range(0, level.levelSize![0])
            .Select(x => words.Where(word => word.Key.x == x).Select(word => word.Value.Length + 1).Append(COLUMN_WIDTH).Max()).ToList();
        // Positions without a cell are drawn as holes, so that the words after them stay in their
        // columns.
        for (var y = 0; y < level.levelSize[1]; y++)
            text.Append('\n')
                .Append(string.Concat(widths.Select((width, x) => words.GetValueOrDefault((x, y), $"{LevelSymbols.HOLE}").PadRight(width)))
                    .TrimEnd());
        return text.ToString();
    }

    /// <summary>Gives a level the settings, goals and cells of a drawing; what has no place in drawings stays.</summary>
    public static void read(string drawing, LevelVO level)
    {
        // Splitting drops all blanks, so a line of nothing but blanks counts as empty, and the
        // alignment of columns has no meaning when read.
        var lines = drawing.ReplaceLineEndings("\n").Split('\n')
            .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        var settings = lines.TakeWhile(words => words.Length > 0).ToList();
        // Further empty lines are skipped and don't count as rows. If the drawing starts with an
        // empty line, it has no settings and all its words are cells.
        var rows = lines.Skip(settings.Count).Where(words => words.Length > 0).ToList();
        if (rows.Count == 0)
            throw new FormatException("The drawing has no field after an empty line.");
        var letters = new CellLetters();
        // From here on the level is changed in place. A FormatException from a later word leaves
        // it half changed, so the caller must not save it then. The widest row sets the width;
        // shorter rows simply lack cells at their right end.
        level.levelSize = [rows.Max(row => row.Length), rows.Count];
        // A word's place in its line is its x, so a hole needs its own sign wherever cells follow
        // it. OfType drops the words that yield no cell.
        level.gameField = [.. rows.SelectMany((row, y) => row.Select((word, x) => letters.read(word, x, y))).OfType<LevelCell>()];
        // These settings are not written when they are 0, so a missing line has to reset them, and
        // that before the settings are read. Moves, colours and complexity keep their old values
        // if their lines are missing.
        level.countCookies = level.cookieStartLives = level.countIce = level.countDoubleIce = 0;
        // Goals are returned and other settings stored in the level, with null as the answer. The
        // order of the goals matters, since they are paired by position with the counted ones
        // below.
        level.LT = [.. settings.Select(words => readSetting(words, level)).OfType<RawTarget>()];
        // The level counts anew when it starts; these numbers are for those who read the file.
        foreach (var (raw, counted) in level.LT.Zip(FieldTargetCounter.findTargets(level)))
            raw.limit = counted.limitCount;
    }

    private static IEnumerable<string> writeSettings(LevelVO level)
    {
        yield return $"moves {level.countOfMoves}";
        yield return $"colors {level.colorLimit}";
        yield return $"complexity {level.levelComplexity.ToString().ToLowerInvariant()}";
        if (level.countCookies > 0)
            yield return $"cookies {level.countCookies} {level.cookieStartLives}";
        if (level.countIce > 0)
            yield return $"ice {level.countIce}";
        if (level.countDoubleIce > 0)
            yield return $"double-ice {level.countDoubleIce}";
        // The last number of a collect goal is left out at 0. A remove goal shows no limit, since
        // read takes that from the field.
        foreach (var target in level.LT ?? [])
            yield return target.isCollect()
                ? $"collect {target.getCollectType()} {target.limit}{(target.posibleLevelCount > 0 ? $" {target.posibleLevelCount}" : "")}"
                : $"remove {target.getRemoveType()}";
    }

    private static RawTarget? readSetting(string[] words, LevelVO level)
    {
        switch (words)
        {
            case ["moves", var count]:
                level.countOfMoves = int.Parse(count);
                return null;
            case ["colors", var count]:
                level.colorLimit = int.Parse(count);
                return null;
            case ["complexity", var name]:
                level.levelComplexity = parse<LevelComplexity>(name);
                return null;
            case ["cookies", var period, var hp]:
                (level.countCookies, level.cookieStartLives) = (int.Parse(period), int.Parse(hp));
                return null;
            case ["ice", var period]:
                level.countIce = int.Parse(period);
                return null;
            case ["double-ice", var period]:
                level.countDoubleIce = int.Parse(period);
                return null;
            // The slice takes one more word or none: "5 2" gives limit 5 and posibleLevelCount 2,
            // while "5" gives 0 for the latter, the sum of nothing. With more words the line falls
            // to the default case and is refused.
            case ["collect", var goal, var count, .. { Length: <= 1 } atOnce]:
                return new RawTarget
                {
                    type = (int)Target.Types.COLLECT,
                    subtype = (int)parse<Target.CollectTypes>(goal),
                    limit = int.Parse(count),
                    posibleLevelCount = atOnce.Sum(int.Parse),
                };
            case ["remove", var goal]:
                return new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)parse<Target.RemoveTypes>(goal) };
            default:
                throw new FormatException($"'{string.Join(' ', words)}' is no setting of a level.");
        }
    }

    /// <summary>
    /// Case is ignored because complexity is written in lower case, while goals keep the spelling
    /// of their enum.
    /// </summary>
    private static T parse<T>(string name) where T : struct, Enum =>
        Enum.TryParse<T>(name, ignoreCase: true, out var value)
            ? value
            : throw new FormatException($"'{name}' is none of {string.Join(' ', Enum.GetNames<T>())}.");
}
