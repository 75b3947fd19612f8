using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Chests;

/// <summary>Finds the keys that have come to rest on a chest.</summary>
public sealed class KeyChestCombinationFinder(ILevelController levelController) : ICombinationFinder
{
    private readonly List<Combination> _found = [];
    private List<Cell>? _cellsWithChests;

    /// <summary>Each with the cell of the key and that of the chest.</summary>
    public List<Combination> findCombinations()
    {
        _found.Clear();
        foreach (var chest in _cellsWithChests ??= [.. levelController.levelModel.getAllCellsWithModifier(CellModifierTypes.CHEST)])
            if (chest.getCellByPosition(chest.positionInModel + (0, -1)) is { } key && fits(key, chest))
                _found.Add(new Combination { type = BonusTypes.NONE, cells = [key, chest] });
        return _found;
    }

    private static bool fits(Cell key, Cell chest) =>
        key.hasKey() && !key.hasEntityModifier() && !key.entity.isBlockedForAction() && !key.isHidden()
        && chest.hasChest() && !chest.hasEntityModifier() && !chest.isHidden() && !CommonUseMethods.isWallOnPath(key, chest);
}
