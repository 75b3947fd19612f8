using System.Numerics;

namespace Velmora.Engine;

/// <summary>Puts its children into cells of one size, line by line.</summary>
public sealed class GridGroup : LayoutGroup
{
    private Vector2 _cellSize = new(100, 100);
    private Vector2 _spacing;
    private int _columns;
    private int _rows;
    private bool _fillsColumnsFirst;
    private bool _startsRight;
    private bool _startsBelow;

    /// <summary>Width and height of each child.</summary>
    [Field] public Vector2 cellSize { get => _cellSize; set => set(ref _cellSize, value); }

    /// <summary>Free space between neighbours.</summary>
    [Field] public Vector2 spacing { get => _spacing; set => set(ref _spacing, value); }

    /// <summary>The fixed number of columns; 0 lets the width or the rows decide.</summary>
    [Field] public int columns { get => _columns; set => set(ref _columns, value); }

    /// <summary>The fixed number of rows; 0 lets the columns decide.</summary>
    [Field] public int rows { get => _rows; set => set(ref _rows, value); }

    /// <summary>Whether the second child stands below the first instead of beside it.</summary>
    [Field] public bool fillsColumnsFirst { get => _fillsColumnsFirst; set => set(ref _fillsColumnsFirst, value); }

    /// <summary>Whether the first child stands at the right.</summary>
    [Field] public bool startsRight { get => _startsRight; set => set(ref _startsRight, value); }

    /// <summary>Whether the first child stands in the lowest row.</summary>
    [Field] public bool startsBelow { get => _startsBelow; set => set(ref _startsBelow, value); }

    /// <inheritdoc/>
    protected override LayoutSize measure(List<Transform> children, int axis)
    {
        if (axis == 1)
            return fixedSize(countIn(children.Count, transform.currentRect.width).rows, 1);
        if (_columns > 0)
            return fixedSize(Math.Min(_columns, Math.Max(children.Count, 1)), 0);
        if (_rows > 0)
            return fixedSize(ceilDivide(children.Count, _rows), 0);
        // Without a fixed number anything from one column up will do, best a square.
        return new LayoutSize(fixedSize(1, 0).min, fixedSize((int)MathF.Ceiling(MathF.Sqrt(children.Count)), 0).preferred, -1);
    }

    /// <inheritdoc/>
    protected override void arrange(List<Transform> children, int axis, Vector2 size)
    {
        var grid = countIn(children.Count, size.X);
        var count = axis == 0 ? grid.columns : grid.rows;
        var start = padding.start(axis) + (size[axis] - fixedSize(count, axis).preferred) * childAlignment.share()[axis];
        for (var i = 0; i < children.Count; i++)
        {
            var cell = _fillsColumnsFirst ? (column: i / grid.rows, row: i % grid.rows) : (column: i % grid.columns, row: i / grid.columns);
            var at = axis == 0 ? cell.column : cell.row;
            if (axis == 0 ? _startsRight : _startsBelow)
                at = count - 1 - at;
            place(children[i], axis, start + at * (_cellSize[axis] + _spacing[axis]), _cellSize[axis]);
        }
    }

    private (int columns, int rows) countIn(int children, float width)
    {
        children = Math.Max(children, 1);
        var across = _columns > 0 ? _columns
            : _rows > 0 ? ceilDivide(children, _rows)
            : Math.Max(1, (int)((width - padding.sum(0) + _spacing.X + 0.001f) / Math.Max(_cellSize.X + _spacing.X, 0.001f)));
        across = Math.Min(across, children);
        return (across, ceilDivide(children, across));
    }

    private LayoutSize fixedSize(int count, int axis)
    {
        var size = padding.sum(axis) + Math.Max(count, 0) * (_cellSize[axis] + _spacing[axis]) - (count > 0 ? _spacing[axis] : 0);
        return new LayoutSize(size, size, -1);
    }

    private static int ceilDivide(int a, int b) => (a + b - 1) / b;
}
