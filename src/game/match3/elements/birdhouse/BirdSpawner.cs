using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.BirdHouses;

/// <summary>Lets a bird fly to a cell, whose gem waits for it and then is the bird: an ingredient to be brought down.</summary>
public sealed class BirdSpawner(ILevelController levelController)
{
    public const IngredientTypes birdIngredientType = IngredientTypes.INGREDIENT_2;

    /// <summary>Cells a second, counted along the straight line.</summary>
    private const float SPEED = 5;

    /// <summary>A bird that settles next door is still seen to fly.</summary>
    private const float SHORTEST_FLIGHT = 0.5f;

    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.BirdHouse);

    public void spawn(Cell startCell, Cell targetCell)
    {
        var seconds = Math.Max(SHORTEST_FLIGHT, Landings.distance(startCell, targetCell) / SPEED);
        targetCell.blockCell(_blockInitiator, BlockPurpose.ALL);
        levelController.elementView?.flyBird(startCell, targetCell, seconds);
        targetCell.levelModel.clock.after(seconds, () =>
        {
            convertToBird(targetCell);
            targetCell.unblockCell(_blockInitiator, BlockPurpose.ALL);
        });
    }

    /// <summary>Where the gem has gone meanwhile, the bird takes the next one that comes there.</summary>
    private void convertToBird(Cell cell)
    {
        if (!Landings.canChange(cell))
        {
            cell.levelModel.clock.after(0, () => convertToBird(cell));
            return;
        }
        levelController.entityPool.tryToModifyCellEntity(cell, EntityTypes.INGREDIENT, (int)birdIngredientType);
        levelController.elementView?.showPieceChanged(cell);
    }
}
