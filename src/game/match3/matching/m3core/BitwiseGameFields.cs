/*
 * Turns a level into rows of bits that CombinationSearcher can test with shifts and masks. read
 * resets the buffers through makeRoom, lets readCell mark each cell, and wraps the rows of each
 * colour in a BitwiseGameField. Those structs point at the shared arrays, so a result holds only
 * until the next read.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.M3Core;

/// <summary>The bits of every colour on the field. Each reading uses the same memory again.</summary>
public sealed class BitwiseGameFields
{
    private readonly List<(GemColors color, BitwiseGameField field)> _fields = [];
    private int[][] _rowsByColor = [];
    private int[] _unmovable = [];

    /// <summary>Reads the field for the colours 1 up to the level's limit, and leaves out colours without a piece.</summary>
    public List<(GemColors color, BitwiseGameField field)> read(LevelModel model)
    {
        makeRoom(model.colorLimit + 1, model.levelSize);
        foreach (var cell in model.getAllCells())
            readCell(cell);

        _fields.Clear();
        for (var color = 1; color <= model.colorLimit; color++)
        {
            var field = new BitwiseGameField
            {
                maxColumns = model.levelSize.x,
                maxRows = model.levelSize.y,
                rows = _rowsByColor[color],
                unmovable = _unmovable,
            };
            if (field.isEmpty())
                continue;
            // truncate changes the struct and Add stores a copy of it, so the narrowing has to
            // come first.
            field.truncate();
            _fields.Add(((GemColors)color, field));
        }
        return _fields;
    }

    private void readCell(Cell cell)
    {
        var (x, y) = cell.positionInModel;
        var bit = 1 << x;
        if (cell.entity is not { } entity)
        {
            // An empty cell that isn't blocked can still be the target of a swap.
            if (!cell.isBlockByCellModifier())
                _unmovable[y] &= ~bit;
            return;
        }
        // Moving and matching are judged apart: a piece that can't be swapped may still count as a
        // resting part of a shape.
        if (entity.canBeSwiched() && !cell.isBlockByCellModifier())
            _unmovable[y] &= ~bit;
        var color = (int)entity.entityColorFast();
        if (color == 0 || !entity.canBeMached() || entity.isBlockedForActionWithoutNullCheck() || cell.isHidden())
            return;
        // A multicolour piece counts for each colour. Another colour above the level's limit has
        // no array and is left out.
        if (color == (int)GemColors.MULTICOLOR)
            foreach (var rows in _rowsByColor)
                rows[y] |= bit;
        else if (color < _rowsByColor.Length)
            _rowsByColor[color][y] |= bit;
    }

    private void makeRoom(int colors, LevelSize size)
    {
        if (_rowsByColor.Length != colors || _unmovable.Length != size.y)
        {
            _unmovable = new int[size.y];
            _rowsByColor = new int[colors][];
            for (var color = 0; color < colors; color++)
                _rowsByColor[color] = new int[size.y];
        }
        // Places without a cell stay marked.
        Array.Fill(_unmovable, -1);
        foreach (var rows in _rowsByColor)
            Array.Clear(rows);
    }
}
