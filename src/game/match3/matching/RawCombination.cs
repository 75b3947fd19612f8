using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching;

/// <summary>A connected group of pieces of one colour, as found before it is compared with the patterns.</summary>
public sealed class RawCombination
{
    /// <summary>The size of the box around the group.</summary>
    public GridPosition matrixSize;

    /// <summary>The group's cells by place inside the box. The searcher reuses it, so it can be larger than <see cref="matrixSize"/>.</summary>
    public Cell?[,] rawCellMatrix = new Cell?[0, 0];

    public GemColors combinationColor;

    public Cell? activeCell;

    public Cell? goalCell;

    /// <summary>The group's cells in the order in which they were reached.</summary>
    public readonly List<Cell> tempCells = [];

    /// <summary>Lays the cells out in their box.</summary>
    internal void arrange(int minX, int minY, int maxX, int maxY)
    {
        matrixSize = (maxX - minX + 1, maxY - minY + 1);
        if (rawCellMatrix.GetLength(0) < matrixSize.x || rawCellMatrix.GetLength(1) < matrixSize.y)
            rawCellMatrix = new Cell?[Math.Max(matrixSize.x, rawCellMatrix.GetLength(0)), Math.Max(matrixSize.y, rawCellMatrix.GetLength(1))];
        else
            Array.Clear(rawCellMatrix);
        foreach (var cell in tempCells)
            rawCellMatrix[cell.positionInModel.x - minX, cell.positionInModel.y - minY] = cell;
    }
}
