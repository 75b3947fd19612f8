namespace Velmora.Game.Match3.Model;

public partial class Modifier
{
    /// <summary>The drawing layer of a single element.</summary>
    public enum ModifierLayers
    {
        UNDEFINED = 0,
        HIDDEN_STATUE = 1,
        BOTTOM = 2,
        MIDDLE = 3,
        TOP = 4,
        PORTAL = 5,
    }
}
