using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.Checks;

/// <summary>A level description with its large elements laid out over all their cells, as the field will have them.</summary>
public sealed class LevelPlan
{
    private readonly Dictionary<GridPosition, LevelCell> _cells;
    private readonly ILookup<GridPosition, Modifier> _elements;

    public LevelPlan(LevelVO level)
    {
        this.level = level;
        _cells = level.gameField!.ToDictionary(static cell => cell.gridPosition);
        listed = [.. level.gameField!.SelectMany(static cell => (cell.modifiers ?? []).Select(element => (cell, element)))];
        _elements = listed.SelectMany(static each => areaOf(each.cell, each.element).Select(position => (position, each.element)))
            .ToLookup(static each => each.position, static each => each.element);
    }

    public LevelVO level { get; }

    /// <summary>Each element once, with the cell that lists it.</summary>
    public List<(LevelCell cell, Modifier element)> listed { get; }

    public IEnumerable<LevelCell> cells => _cells.Values;

    public LevelCell? cellAt(GridPosition position) => _cells.GetValueOrDefault(position);

    public IEnumerable<Modifier> elementsAt(GridPosition position) => _elements[position];

    public bool has(GridPosition position, CellModifierTypes type) => elementsAt(position).Any(element => element.cellModifierType == type);

    public List<Modifier> all(CellModifierTypes type) =>
        [.. listed.Select(static each => each.element).Where(element => element.cellModifierType == type)];

    /// <summary>Whether gems of that colour are on the field.</summary>
    public bool hasColor(GemColors color) => color > GemColors.NONE && (int)color <= level.colorLimit;

    /// <summary>The cells that an element covers.</summary>
    public static List<GridPosition> areaOf(LevelCell cell, Modifier element) => element.cellModifierType == HIDDEN_STATUE
        ? new CompositeItem(element.type, element.size).getCoveredPositions(cell.gridPosition)
        : CellCreator.getCoveredPositions(cell.gridPosition, element) ?? [cell.gridPosition];

    /// <summary>The name of a kind as a designer reads it.</summary>
    public static string nameOf(Enum kind) => kind.ToString().ToLowerInvariant().Replace('_', ' ');
}
