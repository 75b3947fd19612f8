namespace Velmora.Game.Match3.Model;

/// <summary>Tells which places of a field have a cell.</summary>
public interface ILevelModelCellChecker
{
    void createCellExistFlags();

    bool isCellExist(int x, int y);

    bool isCellExistAndHasEntity(int x, int y);
}
