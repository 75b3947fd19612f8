using System.Text;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Tools.Levels;

/// <summary>Levels as drawings in letters, there and back.</summary>
public static class LevelDrawing
{
    private const int COLUMN_WIDTH = 4;

    public static string draw(LevelVO level)
    {
        var text = new StringBuilder();
        text.Append($"moves {level.countOfMoves}\ncolors {level.colorLimit}\ncomplexity {level.levelComplexity.ToString().ToLowerInvariant()}\n");
        foreach (var target in level.LT ?? [])
            text.Append(target.type == (int)Target.Types.COLLECT
                ? $"collect {(Target.CollectTypes)target.subtype} {target.limit}\n"
                : $"remove {(Target.RemoveTypes)target.subtype}\n");
        var cells = level.gameField!.ToDictionary(cell => cell.gridPosition);
        for (var y = 0; y < level.levelSize![1]; y++)
        {
            var row = Enumerable.Range(0, level.levelSize[0])
                .Select(x => (cells.TryGetValue((x, y), out var cell) ? draw(cell) : $"{LevelSymbols.HOLE}").PadRight(COLUMN_WIDTH));
            text.Append('\n').Append(string.Concat(row).TrimEnd());
        }
        return text.ToString();
    }

    /// <summary>Gives a level the settings, goals and cells of a drawing; what has no place in drawings stays.</summary>
    public static void read(string drawing, LevelVO level)
    {
        var lines = drawing.ReplaceLineEndings("\n").Split('\n').Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        var settings = lines.TakeWhile(words => words.Length > 0).ToList();
        var rows = lines.Skip(settings.Count).Where(words => words.Length > 0).ToList();
        level.levelSize = [rows.Max(row => row.Length), rows.Count];
        level.gameField = [.. rows.SelectMany((row, y) => row.Select((word, x) => readCell(word, x, y))).OfType<LevelCell>()];
        level.LT = [.. settings.Select(words => readSetting(words, level)).OfType<RawTarget>()];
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
                level.levelComplexity = Enum.Parse<LevelComplexity>(name, ignoreCase: true);
                return null;
            case ["collect", var goal, var count]:
                return new RawTarget { type = (int)Target.Types.COLLECT, subtype = (int)Enum.Parse<Target.CollectTypes>(goal), limit = int.Parse(count) };
            case ["remove", var goal]:
                return makeRemoveTarget(Enum.Parse<Target.RemoveTypes>(goal), level);
            default:
                throw new FormatException($"'{string.Join(' ', words)}' is no setting of a level.");
        }
    }

    /// <summary>The level counts anew when it starts; the number here is what the popup before it shows.</summary>
    private static RawTarget makeRemoveTarget(Target.RemoveTypes goal, LevelVO level)
    {
        var target = new Target { type = Target.Types.REMOVE, removeGoal = goal };
        var found = level.gameField!.Sum(cell =>
            (cell.modifiers ?? []).Where(element => element.cellModifierType == target.getCellModifierType()).Sum(element => goal == Target.RemoveTypes.PARQUET ? element.hp : 1)
            + (cell.entity?.modifiers ?? []).Count(cover => cover.entityModifierType == target.getEntityModifierType())
            + (target.isRemovableEntityTarget() && cell.entity?.entityType == target.getEntityType() ? 1 : 0));
        return new RawTarget { type = (int)Target.Types.REMOVE, subtype = (int)goal, limit = found };
    }

    private static string draw(LevelCell cell)
    {
        var text = new StringBuilder();
        foreach (var element in cell.modifiers ?? [])
        {
            text.Append(find(LevelSymbols.elements, element.cellModifierType));
            if (element.cellModifierType == CellModifierTypes.COLORED_WOOD_BOX)
                text.Append(LevelSymbols.GEMS[(int)element.color]);
            text.Append(number(element.group ?? element.hp, element.group == null));
        }
        if (cell.entity is { } piece)
        {
            text.Append(piece.entityType switch
            {
                EntityTypes.NONE => "",
                EntityTypes.GEM => LevelSymbols.GEMS[piece.subtype],
                EntityTypes.BONUS => LevelSymbols.BONUSES[piece.subtype],
                _ => find(LevelSymbols.pieces, piece.entityType),
            });
            text.Append(number(piece.hp, true));
            foreach (var cover in piece.modifiers ?? [])
                text.Append(find(LevelSymbols.covers, cover.entityModifierType)).Append(number(cover.hp, true));
        }
        for (var bit = 0; bit < LevelSymbols.WALLS.Length; bit++)
            if ((cell.walls >> bit & 1) != 0)
                text.Append(LevelSymbols.WALLS[bit]);
        return text.Length == 0 ? $"{LevelSymbols.FREE}" : text.ToString();
    }

    private static string number(int value, bool isOneUnsaid) => isOneUnsaid && value <= 1 ? "" : value.ToString();

    private static char find<T>((char symbol, T type)[] table, T type) where T : struct, Enum =>
        Array.Find(table, entry => entry.type.Equals(type)) is { symbol: not '\0' } found ? found.symbol : LevelSymbols.UNKNOWN;

    private static LevelCell? readCell(string word, int x, int y)
    {
        if (word == $"{LevelSymbols.HOLE}")
            return null;
        var cell = new LevelCell { position = [x, y] };
        for (var i = 0; i < word.Length;)
        {
            var symbol = word[i++];
            var color = symbol == '$' && i < word.Length ? (GemColors)LevelSymbols.GEMS.IndexOf(word[i++]) : GemColors.NONE;
            var hasNumber = i < word.Length && char.IsAsciiDigit(word[i]);
            add(cell, symbol, color, hasNumber ? word[i++] - '0' : 1);
        }
        return cell;
    }

    private static void add(LevelCell cell, char symbol, GemColors color, int number)
    {
        if (symbol == LevelSymbols.FREE)
            return;
        if (LevelSymbols.WALLS.IndexOf(symbol) is var wall and >= 0)
            cell.walls |= (byte)(1 << wall);
        else if (LevelSymbols.GEMS.IndexOf(symbol) is var gem and > 0)
            cell.entity = new LevelEntity { type = (int)EntityTypes.GEM, subtype = gem };
        else if (LevelSymbols.BONUSES.IndexOf(symbol) is var bonus and > 0)
            cell.entity = new LevelEntity { type = (int)EntityTypes.BONUS, subtype = bonus };
        else if (Array.Find(LevelSymbols.pieces, entry => entry.symbol == symbol) is { symbol: not '\0' } piece)
            cell.entity = new LevelEntity { type = (int)piece.type, subtype = piece.type == EntityTypes.TULIP ? 0 : number };
        else if (Array.Find(LevelSymbols.covers, entry => entry.symbol == symbol) is { symbol: not '\0' } cover)
            (cell.entity ??= new LevelEntity()).modifiers = [.. cell.entity.modifiers ?? [], new Modifier { type = (int)cover.type, hp = number }];
        else if (Array.Find(LevelSymbols.elements, entry => entry.symbol == symbol) is { symbol: not '\0' } element)
            cell.modifiers = [.. cell.modifiers ?? [], makeElement(element.type, color, number)];
        else
            throw new FormatException($"'{symbol}' in cell {cell} stands for nothing.");
    }

    private static Modifier makeElement(CellModifierTypes type, GemColors color, int number) => type == CellModifierTypes.WOODEN_PLANK
        ? new Modifier { type = (int)type, group = number }
        : new Modifier
        {
            type = (int)type,
            hp = number,
            color = color,
            _coloredWoodBoxColor = color == GemColors.NONE ? null : Enum.Parse<ColoredWoodBoxColor>(color.ToString()),
        };
}
