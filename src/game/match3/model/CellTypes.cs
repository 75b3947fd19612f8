namespace Velmora.Game.Match3.Model;

/// <summary>The kind of a cell slot.</summary>
public enum CellTypes
{
    NONE = 0,
    EMPTY = 1,
}
