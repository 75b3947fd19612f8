using System.Numerics;
using Velmora.Game.Events.Framework.Bonuses;
using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Events.Booster.Activation;

/// <summary>Holds a cell for each bonus of the meter, lets the bonus fly there, and puts it on the field.</summary>
public sealed class BoosterBonusSpawner(
    Func<ILevelController> getLevelController, Func<Vector3> getBoosterBonusIconPosition, IBonusSpawnerRules rulesToSelectCell,
    BoosterBonusFlyEffect boosterBonusFlyEffect)
{
    public const float DelayBetweenBonusSpawns = 0.2f;
    public const float ShiftForTwoBonuses = 0.2f;

    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.SpawnBonus);

    public static Vector3 getShiftFor(int bonusIndex) =>
        Vector3.UnitX * bonusIndex switch { 0 => -ShiftForTwoBonuses, 1 => ShiftForTwoBonuses, _ => 0 };

    public void spawnBonuses(List<BonusTypes> bonuses)
    {
        for (var i = 0; i < bonuses.Count; i++)
            spawn(bonuses[i], DelayBetweenBonusSpawns * i, getStartPositionFor(bonuses, i)).forget();
    }

    public Vector3 getStartPositionFor(List<BonusTypes> bonuses, int i) =>
        getBoosterBonusIconPosition() + (bonuses.Count == 2 ? getShiftFor(i) : Vector3.Zero);

    /// <summary>Never one that already waits for a bonus.</summary>
    public Cell? selectCellToSpawn() => rulesToSelectCell.selectCalmCell(getLevelController());

    /// <summary>A bonus whose level is left while it is on its way is dropped.</summary>
    public async Task spawn(BonusTypes bonusType, float delayToSpawn, Vector3 startPosition)
    {
        var level = getLevelController();
        if (!level.isFullyGenerated || selectCellToSpawn() is not { } cell)
            return;
        cell.blockCell(_blockInitiator, BlockPurpose.ALL);
        await Delay.seconds(delayToSpawn, FramePhase.Frame);
        if (level.isPlaying(cell))
            await boosterBonusFlyEffect.show(bonusType, startPosition, cell.getScenePosition());
        cell.unblockCell(_blockInitiator, BlockPurpose.ALL);
        // Wallpaper or oil may have spread over it.
        if (level.isPlaying(cell) && (cell.isBlockByCellModifier() ? selectCellToSpawn() : cell) is { } place)
            new BonusSpawner(level).spawnBonuses(place, bonusType, null);
    }
}
