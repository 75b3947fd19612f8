/*
 * Copies which places of gameField hold a cell into flat flags, so createCellExistFlags must run
 * after the cells are set; before that both sizes are 0 and no position is valid.
 */
namespace Velmora.Game.Match3.Model;

/// <summary>Which places of the field have a cell. The cells of a level never change, so this is worked out once.</summary>
public sealed class LevelModelCellChecker
{
    /// <summary>
    /// Stored column by column: with _sizeY 9, place (2, 3) is at 2 * 9 + 3 = 21.
    /// </summary>
    private bool[] _cellExistFlags = [];
    private int _sizeX;
    private int _sizeY;

    public void createCellExistFlags(LevelModel levelModel)
    {
        _sizeX = levelModel.levelSize.x;
        _sizeY = levelModel.levelSize.y;
        _cellExistFlags = new bool[_sizeX * _sizeY];
        for (var x = 0; x < _sizeX; x++)
            for (var y = 0; y < _sizeY; y++)
                _cellExistFlags[x * _sizeY + y] = levelModel.gameField![x, y] != null;
    }

    /// <summary>
    /// The sizes stay, so positions remain valid though no cell exists.
    /// </summary>
    public void clearCellExistFlags() => Array.Clear(_cellExistFlags);

    public bool isCellExist(int x, int y) => isValidPosition(x, y) && _cellExistFlags[x * _sizeY + y];

    /// <summary>
    /// A negative number becomes a huge uint, so one comparison rejects both ends.
    /// </summary>
    public bool isValidPosition(int x, int y) => (uint)x < (uint)_sizeX && (uint)y < (uint)_sizeY;

    public bool isPositionOutOfBounds(int x, int y) => !isValidPosition(x, y);

    public bool isCellExistAndEntity(int x, int y, LevelModel levelModel) =>
        isCellExist(x, y) && levelModel.gameField![x, y]?.entity != null;
}
