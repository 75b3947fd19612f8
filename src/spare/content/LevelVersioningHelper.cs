using System.Globalization;
using Velmora.Game.Match3.Model;

namespace Velmora.Spare.Content;

/// <summary>Levels as people write them: "12.3" is version 3 of level 12.</summary>
public static class LevelVersioningHelper
{
    public static string getFilenameByIdAndVersion(int id, int version, bool withExtention) =>
        id.ToString(CultureInfo.InvariantCulture)
        + (version > 0 ? "." + version.ToString(CultureInfo.InvariantCulture) : "")
        + (withExtention ? ".txt" : "");

    /// <summary>A text without a version stands for version 0; one without an id is an error.</summary>
    public static LevelID parseLevelIDFromFileName(string text)
    {
        var parts = text.Split('.');
        var id = int.Parse(parts[0], CultureInfo.InvariantCulture);
        return parts.Length > 1 && int.TryParse(parts[1], CultureInfo.InvariantCulture, out var version)
            ? new LevelID(id, version)
            : new LevelID(id, 0);
    }
}
