namespace Velmora.Game.Match3.Model;

public partial class Cell
{
    /// <summary>The three layers into which the elements of a cell are sorted.</summary>
    public enum ModifierLayers
    {
        BOTTOM = 0,
        MIDDLE = 1,
        TOP = 2,
    }
}
