using System.Numerics;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Elements.ColoredWalls;

/// <summary>
/// A trellis counts the gems of its colour that are destroyed anywhere on the field. Each flies to its plate, and when the last
/// that it asks for is there, it sets its cells free.
/// </summary>
public sealed class ColoredWallComponent
{
    /// <summary>Cells a second.</summary>
    private const float SPEED = 6;

    private readonly ILevelController _controller;
    private readonly Cell _origin;
    private readonly CellModifier _element;
    private bool _counterEnabled = true;

    /// <summary>Raised when the last gem has arrived.</summary>
    public event Action? onTargetCollected;

    private ColoredWallComponent(ILevelController controller, Cell origin) =>
        (_controller, _origin, _element) = (controller, origin, origin.getModifierByType(CellModifierTypes.COLORED_WALL)!);

    private LevelModel model => _origin.levelModel;

    /// <summary>Lets all walls of a new field count. They live as long as it does.</summary>
    public static void initializeAll(ILevelController controller)
    {
        var model = controller.levelModel;
        foreach (var cell in model.getAllCellsWithModifier(CellModifierTypes.COLORED_WALL))
        {
            if (cell.compositeRootItemCoord.GetValueOrDefault(CellModifierTypes.COLORED_WALL, cell.positionInModel) != cell.positionInModel)
                continue;
            var wall = new ColoredWallComponent(controller, cell);
            wall.onTargetCollected += wall.open;
            model.onCellDamaged += wall.onCellDamaged;
            model.onLevelTargetsComplete += () => wall._counterEnabled = false;
        }
    }

    /// <summary>The colour that opens a wall; none for one that asks for anything else.</summary>
    public static GemColors colorOf(Modifier wall) =>
        wall.coloredWallTarget is { type: (int)Target.Types.COLLECT, subtype: > 0 and <= (int)GemColors.MULTICOLOR } goal
            ? (GemColors)goal.subtype
            : GemColors.NONE;

    /// <summary>How many gems the plate still asks for.</summary>
    public int getVisualTargetCounter() => _element.gemsMissing;

    /// <summary>The gem's cell is held meanwhile, so that the turn doesn't end before the wall has opened.</summary>
    private void onCellDamaged(Cell cell, CellData.CellDamageData damageData)
    {
        if (!_counterEnabled || damageData.type != CellData.DamageType.GEM || damageData.gemColor == GemColors.NONE
            || damageData.gemColor != colorOf(_element))
            return;
        var plate = _origin.position + new Vector3(_element.size.x - 1, 1 - _element.size.y, 0) * Cell.SIZE / 2;
        var seconds = Vector3.Distance(cell.position, plate) / SPEED;
        cell.blockCellForAWhile(new CellBlockInitiatorInfo(CellBlockInitiatorInfo.BlockedBy.ColoredWall), BlockPurpose.MATCHING, seconds);
        _controller.elementView?.flyToWall(cell, _origin, seconds);
        model.clock.after(seconds, onLanded);
    }

    private void onLanded()
    {
        if (!_origin.hasColoredWall())
            return;
        _element.gemsMissing = Math.Max(0, _element.gemsMissing - 1);
        _origin.updateModifierViewState(CellModifierTypes.COLORED_WALL);
        if (getVisualTargetCounter() == 0)
            onTargetCollected?.Invoke();
    }

    private void open()
    {
        _counterEnabled = false;
        foreach (var position in _origin.connectedCellsCoord.GetValueOrDefault(CellModifierTypes.COLORED_WALL) ?? [_origin.positionInModel])
        {
            var cell = model.getCell(position);
            cell?.removeModifier(CellModifierTypes.COLORED_WALL);
            if (cell.hasBonus())
                cell!.entity!.entityWillAppear();
        }
    }
}
