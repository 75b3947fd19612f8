using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Drops the boosters that the player has chosen for the level onto its field, one after another, and spends them.</summary>
public sealed class ShowPreGameBoostsCommand : FieldCommand<Nothing, Nothing>
{
    /// <summary>Seconds in which a booster falls onto its cell.</summary>
    public const float TRAIL_TIME = 0.35f;

    private const float PAUSE = 0.2f;

    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.PreGameBooster);
    private readonly HashSet<Cell> _allreadySelectedCells = [];

    public override void initialize(ILevelController controller)
    {
        name = "PreGameBoosts";
        base.initialize(controller);
    }

    protected override void executeExt(Nothing data, Success success)
    {
        _allreadySelectedCells.Clear();
        var clock = controller.levelModel.clock;
        var boosters = controller.surroundings.startBoosters;
        for (var i = 0; i < boosters.Count; i++)
        {
            var booster = boosters[i];
            // At once: one that costs nothing now may have to be paid for by the time it falls.
            controller.surroundings.spendBooster(booster);
            clock.after(PAUSE * (i + 1), () => implement(booster));
        }
        if (boosters.Count == 0)
            success(default);
        else
            clock.after(PAUSE * boosters.Count + TRAIL_TIME, () => success(default));
    }

    private void implement(PreGameBoosterTypes booster)
    {
        if (!Enum.IsDefined(booster))
        {
            Log.error("[ShowPreGameBoostsCommand] unknown booster type : " + booster);
            return;
        }
        drop(booster);
    }

    private void drop(PreGameBoosterTypes booster)
    {
        if (selectCell() is not { } cell)
        {
            Log.info("<b><color=red>There is no place for ingame bonus</color></b>");
            return;
        }
        var bonus = getBonus(booster);
        cell.blockCell(_blockInitiator, BlockPurpose.ALL);
        controller.bonusView?.dropStartBooster(cell, bonus);
        controller.levelModel.clock.after(TRAIL_TIME, () => createBooster(cell, bonus));
    }

    private void createBooster(Cell cell, BonusTypes bonus)
    {
        controller.entityPool.tryToModifyCellEntityAsBonus(cell, (int)bonus);
        cell.unblockCell(_blockInitiator, BlockPurpose.ALL);
        cell.entity!.setAsImmuneForDamageForAWhile(
            controller.gameParameters.getFloatValue(GameParametersKeys.IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME));
        controller.bonusView?.showStartBoosterLanded(cell);
        controller.haptics?.onBoosterLanded();
    }

    private BonusTypes getBonus(PreGameBoosterTypes booster) => booster switch
    {
        PreGameBoosterTypes.ROCKET => controller.levelModel.chance.range(0, 2) == 0 ? BonusTypes.ROCKET_V : BonusTypes.ROCKET_H,
        PreGameBoosterTypes.BOMB => BonusTypes.BOMB,
        PreGameBoosterTypes.TWO_GLIDERS => BonusTypes.GLIDER,
        _ => BonusTypes.RAINBOW,
    };

    /// <summary>A plain piece that the fill has chosen, of a colour that no open goal collects.</summary>
    private Cell? selectCell()
    {
        var wanted = new HashSet<GemColors>();
        foreach (var target in controller.levelModel.targets?.levelTargets.Values ?? Enumerable.Empty<Targets.Target>())
            if (!target.isCompleted)
                wanted.Add(target.getGemColor());
        var cells = controller.levelHistory.notPredefinedCells?.FindAll(cell =>
            cell.entity is { } entity && entity.canShuffle() && !wanted.Contains(entity.gemColor)
            && !_allreadySelectedCells.Contains(cell));
        if (cells is not { Count: > 0 })
            return null;
        var chosen = controller.levelModel.chance.pick(cells);
        _allreadySelectedCells.Add(chosen);
        return chosen;
    }
}
