using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Events.Framework.Bonuses;

/// <inheritdoc/>
public sealed class BonusSpawnerRules : IBonusSpawnerRules
{
    /// <summary>A bonus comes wherever the glove could put it.</summary>
    private static readonly CellModifierTypes[] _allowed =
        ElementTable.typesWhere(static element => element.room.HasFlag(PieceRoom.Gloves));

    /// <summary>From what is missed least to what is missed most.</summary>
    private static readonly Predicate<Cell>[] _passes =
    [
        static cell => cell.hasGem() && !cell.hasEntityModifier(),
        static cell => !cell.hasEntity(),
        static cell => cell.hasGem(),
        static cell => cell.hasBonus(),
    ];

    public Cell? selectCell(ILevelController levelController) => selectCell(levelController, []);

    public Cell? selectCell(ILevelController levelController, IEnumerable<Cell> cellsToExclude)
    {
        var model = levelController.levelModel;
        var open = model.getAllCells().Except(cellsToExclude).Where(static cell => !cell.hasAnyModifierExcept(_allowed)).ToList();
        var best = _passes.Select(open.FindAll).FirstOrDefault(static cells => cells.Count > 0) ?? [];
        best.RemoveAll(cell => cell.isBlockByCellModifier() || isAskedFor(cell, model.targets));
        return best.Count == 0 ? null : best[World.current.rules.range(0, best.Count)];
    }

    private static bool isAskedFor(Cell cell, LevelTargets? targets) => cell.hasGem() && targets != null
        && targets.levelTargets.Values.Any(
            target => target != null && target.isGemCollect() && target.getGemColor() == cell.entity!.gemColor);
}
