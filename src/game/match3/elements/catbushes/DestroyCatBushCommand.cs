using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.CatBushes;

/// <summary>A cat bush that is gone leaves grass on its own cells and on all that touch them.</summary>
public sealed class DestroyCatBushCommand : FieldCommand<CatBushDestroyCommandData, Nothing>
{
    /// <summary>Seconds for which new grass takes no hit, so that the blast that broke the bush doesn't mow it at once.</summary>
    public const float GRASS_IGNORE_DAMAGE_TIME = 1;

    private static readonly CellModifierTypes[] _refusing = [GRASS, PENCIL, WALLPAPER, GENERATOR, OIL, CARPET, HIDDEN_STATUE,
        SPECIAL_ITEM, PARQUET, CAT_BUSH];

    /// <summary>What shields the grass under it, and must go on taking hits itself.</summary>
    private static readonly CellModifierTypes[] _shielding =
        [.. ElementTable.typesWhere(static element => element.room.HasFlag(PieceRoom.Closed) && element.hitBy.HasFlag(HitKinds.Inside))
            .Except([BIRD_HOUSE, WOODEN_PLANK])];

    private GrassSpawner _grassSpawner = null!;

    public override void initialize(ILevelController controller)
    {
        name = "DESTROY_CAT_BUSH";
        base.initialize(controller);
        _grassSpawner = new GrassSpawner(controller);
    }

    protected override void executeExt(CatBushDestroyCommandData bush, Success success)
    {
        if (!bush.disabledGrass && bush.catBushGrassGradation > 0)
            foreach (var cell in getCellsForGrassPlacement(bush.cell))
                spawnGrass(cell, bush.catBushGrassGradation);
        success(default);
    }

    private List<Cell> getCellsForGrassPlacement(Cell bushCell) =>
    [
        .. bushCell.connectedCellsCoord[CAT_BUSH]
            .SelectMany(position => LevelModel.allNeighbourPositionsList.Select(way => controller.levelModel.getCell(position + way)))
            .OfType<Cell>().Distinct().Where(cell => !cell.hasModifier(_refusing)),
    ];

    private void spawnGrass(Cell cell, int gradation)
    {
        var isShielded = cell.getHigestModifier() is { } top && _shielding.Contains(top.cellModifierType);
        _grassSpawner.spawn(cell, gradation, isShielded ? 0 : GRASS_IGNORE_DAMAGE_TIME);
        controller.raiseGoal(GRASS, gradation);
    }
}
