using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Match3.Model;

/// <summary>
/// Makes a field from a picture in letters, one for each cell, rows from the top: R Y B G M P gems, * of all colours, h v rockets
/// (row, column), g glider, b bomb, r rainbow, '.' an empty cell, ' ' no cell.
/// </summary>
public static class FieldSketch
{
    private const string GEMS = "RYBGMP*";

    private static readonly Dictionary<char, BonusTypes> _bonuses = new()
    {
        ['v'] = BonusTypes.ROCKET_V,
        ['h'] = BonusTypes.ROCKET_H,
        ['g'] = BonusTypes.GLIDER,
        ['b'] = BonusTypes.BOMB,
        ['r'] = BonusTypes.RAINBOW,
    };

    public static LevelModel build(params string[] rows)
    {
        var model = new LevelModel { levelSize = new LevelSize(rows.Max(row => row.Length), rows.Length), colorLimit = 6 };
        model.initializeModel();
        var blocks = new CellBlockController(model.clock);
        for (var y = 0; y < rows.Length; y++)
            for (var x = 0; x < rows[y].Length; x++)
            {
                if (rows[y][x] == ' ')
                    continue;
                var cell = new Cell(model, (x, y), blocks) { entity = piece(model, rows[y][x]) };
                model.setGameFieldData(cell);
                model.signOnCellsActions(cell);
            }
        model.createCellExistFlags();
        return model;
    }

    public static Entity piece(LevelModel model, EntityTypes type, int subtype, int hp = 0)
    {
        var entity = new Entity { subtype = subtype, hp = hp };
        entity.initialize(model, type);
        return entity;
    }

    /// <summary>The field as a picture again; '#' stands for a piece without a letter.</summary>
    public static string[] draw(LevelModel model)
    {
        var rows = new string[model.levelSize.y];
        for (var y = 0; y < rows.Length; y++)
            rows[y] = string.Concat(Enumerable.Range(0, model.levelSize.x).Select(x => letter(model.getCell(x, y))));
        return rows;
    }

    private static Entity? piece(LevelModel model, char letter)
    {
        if (letter == '.')
            return null;
        if (_bonuses.TryGetValue(letter, out var bonus))
            return piece(model, EntityTypes.BONUS, (int)bonus);
        var color = GEMS.IndexOf(letter) + 1;
        return color > 0 ? piece(model, EntityTypes.GEM, color) : throw new ArgumentException($"No piece is drawn as '{letter}'.");
    }

    private static char letter(Cell? cell) => cell switch
    {
        null => ' ',
        { entity: null } => '.',
        { entity: var e } when e.isGem() && e.subtype > 0 => GEMS[e.subtype - 1],
        { entity: var e } when e.isBonus() => _bonuses.First(pair => pair.Value == e.bonusType).Key,
        _ => '#',
    };
}
