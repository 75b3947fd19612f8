using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.BirdHouses;

/// <summary>Lets birds fly to plain gems, which wait for them and then are the birds: ingredients to be brought down.</summary>
public sealed class BirdSpawner
{
    public const IngredientTypes birdIngredientType = IngredientTypes.INGREDIENT_2;

    /// <summary>Cells a second, counted along the straight line.</summary>
    private const float SPEED = 5;

    /// <summary>A bird that settles next door is still seen to fly.</summary>
    private const float SHORTEST_FLIGHT = 0.5f;

    private readonly ILevelController _levelController;
    private readonly Deliveries _birds;

    public BirdSpawner(ILevelController levelController)
    {
        _levelController = levelController;
        _birds = new Deliveries(levelController.levelModel, CellBlockInitiatorInfo.BlockedBy.BirdHouse,
            CellModifierTypes.BIRD_HOUSE_TS, flyBird);
    }

    public void spawn(Cell startCell, int count) => _birds.send(startCell, count, convertToBird);

    private float flyBird(Cell startCell, Cell targetCell)
    {
        var seconds = Math.Max(SHORTEST_FLIGHT, Landings.distance(startCell, targetCell) / SPEED);
        _levelController.elementView?.flyBird(startCell, targetCell, seconds);
        return seconds;
    }

    private void convertToBird(Cell cell)
    {
        _levelController.entityPool.tryToModifyCellEntity(cell, EntityTypes.INGREDIENT, (int)birdIngredientType);
        _levelController.elementView?.showPieceChanged(cell);
    }
}
