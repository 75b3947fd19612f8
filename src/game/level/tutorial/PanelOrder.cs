namespace Velmora.Game.Level.Tutorial;

/// <summary>The order in which the side panels are drawn.</summary>
internal static class PanelOrder
{
    /// <summary>Lets the two change places if the first is drawn below the other.</summary>
    public static void bringToFront(Transform? panel, Transform? other)
    {
        if (panel == null || other == null || panel.siblingIndex >= other.siblingIndex)
            return;
        var (back, front) = (panel.siblingIndex, other.siblingIndex);
        panel.siblingIndex = front;
        other.siblingIndex = back;
    }
}
