using Velmora.Game.Match3.Model;

namespace Velmora.Spare.Match3;

public static class GemColorsUtils
{
    /// <summary>The colours that pieces can have, RED first.</summary>
    public static IEnumerable<GemColors> getAllSupportedColors()
    {
        for (var color = GemColors.RED; color <= GemColors.PINK; color++)
            yield return color;
    }
}
