using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.View;

namespace Velmora.Game.Events.Framework.Bonuses;

/// <summary>Lets a bonus come down on a field that has gone on moving while it was on its way.</summary>
public static class BonusLanding
{
    /// <summary>Whether the cell is one of the field that is being played: not of a level that has been left or begun anew.</summary>
    public static bool isPlaying(this ILevelController level, Cell cell) =>
        level is { isFullyGenerated: true, currentStatus: SessionStatus.PLAY } && level.levelModel.getCell(cell.positionInModel) == cell;

    /// <summary>The rules' choice among the cells in which nothing moves, bursts or is awaited.</summary>
    public static Cell? selectCalmCell(this IBonusSpawnerRules rules, ILevelController level) =>
        rules.selectCell(level, []) is var cell && (cell == null || isCalm(cell))
            ? cell
            : rules.selectCell(level, level.levelModel.getAllCells().Where(static one => !isCalm(one)));

    /// <summary>Whether a bonus may still take the place of what the cell holds now.</summary>
    public static bool canTakeBonus(this Cell cell) =>
        isCalm(cell) && !cell.isBlockByCellModifier() && (!cell.hasEntity() || cell.hasGem());

    /// <summary>Where the cell is seen in the world.</summary>
    public static Vector3 getScenePosition(this Cell cell) => LevelView.viewOf(cell)?.transform.position ?? cell.getViewPosition();

    private static bool isCalm(Cell cell) =>
        !cell.getBlockStatus(BlockPurpose.FALLING) && !cell.getBlockStatus(BlockPurpose.MATCHING)
        && !cell.getBlockStatus(BlockPurpose.SWITCHING)
        && cell.entity is not ({ behaveComponent.isFalling: true } or { isBonusActive: true });
}
