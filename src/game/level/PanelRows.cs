using System.Numerics;

namespace Velmora.Game.Level;

internal static class PanelRows
{
    /// <summary>Shows or hides one row of a popup's panel, which closes the gap by being lower without it.</summary>
    public static void showRow(this Transform panel, SceneObject row, bool isShown)
    {
        if (row.activeSelf == isShown)
            return;
        row.setActive(isShown);
        panel.sizeDelta += new Vector2(0, isShown ? row.transform.sizeDelta.Y : -row.transform.sizeDelta.Y);
    }
}
