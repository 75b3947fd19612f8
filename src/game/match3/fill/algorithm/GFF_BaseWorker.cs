using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>What the workers that give new pieces their kinds and colours share.</summary>
public abstract class GFF_BaseWorker
{
    /// <summary>The plan whose new pieces are decided; none at the start of a level.</summary>
    protected FallGameFieldVO? fallPlan;

    /// <summary>Tells what the field is worth, several times during the work.</summary>
    public event Action<FieldLogTypes, GFF_FieldWorthData>? sendFieldDataLog;

    protected ILevelController controller { get; private set; } = null!;

    protected GFF_Loger loger => controller.howFillTheFieldDecisionMaker.loger;

    protected LevelModel model => controller.levelModel;

    protected MatchSearcher matchSearcher { get; } = new();

    public virtual void init(ILevelController levelController)
    {
        controller = levelController;
        matchSearcher.initialize(levelController);
    }

    /// <summary>Gives the free places their pieces. Those that it leaves open are coloured later.</summary>
    public abstract void startWorking(List<GridPosition> freeCellsPositions, GFF_BaseMoveData moveData, FallGameFieldVO? plan);

    /// <summary>Puts a gem of a colour into a cell. Balls, crystals and what goes with every colour stay what they are.</summary>
    protected void createEntity(GemColors color, Cell cell)
    {
        if (cell.entity == null)
            cell.entity = controller.entityPool.createEntity(cell, EntityTypes.GEM, (int)color);
        else if (!cell.entity.isBall() && !cell.entity.isCrystal() && cell.entity.gemColor != GemColors.MULTICOLOR)
            controller.entityPool.modifyEntity(cell.entity, EntityTypes.GEM, (int)color);
        if (findPlanned(cell.positionInModel) is { } planned)
            planned.isEntityRecolored = true;
    }

    /// <summary>The entry of the piece that ends its fall at a place.</summary>
    protected FallGameFieldVO.EntityPositionData? findPlanned(GridPosition position)
    {
        if (fallPlan != null)
            foreach (var data in fallPlan.entityFallPositionData.Values)
                if (data.endFallPosition == position)
                    return data;
        return null;
    }

    /// <summary>Counts what the field has and lacks before the work.</summary>
    protected void countField(GFF_FieldDataManager field, List<Combination> moves, PossibleCombinationChooseHelper moveWorths,
        ReadyCombinationChooseHelper bonusWorths, GFF_BaseMoveData moveData)
    {
        field.countFieldWorthData(moves, moveWorths, bonusWorths);
        moveData.addStartFieldData(field.fieldData);
        loger.showCurrentCombinationLog(moves, moveWorths.getWorth);
        showFieldData(FieldLogTypes.AFTER_SHOW_ALREADY_COMBINATIONS, field);
    }

    protected void showFieldData(FieldLogTypes type, GFF_FieldDataManager field) => sendFieldDataLog?.Invoke(type, field.fieldData);
}
