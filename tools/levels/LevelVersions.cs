using System.Text.RegularExpressions;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>A game keeps each version of a level that it has fetched, so a change reaches it only under a new one.</summary>
public static class LevelVersions
{
    /// <summary>Changes a level after a drawing. If that makes a difference, it becomes the next version.</summary>
    /// <returns>The text of the tutorial config, with the level's lessons moved along.</returns>
    public static string redraw(LevelContainerVO level, string drawing, string lessons)
    {
        var before = level.data!.gameField == null ? null : LevelText.write(level);
        var data = level.data;
        LevelDrawing.read(drawing, data);
        level.data = data;
        if (LevelText.write(level) == before)
            return lessons;

        var oldKey = $"\"{level.level}.{level.version}\":";
        level.version++;
        if (!lessons.Contains(oldKey, StringComparison.Ordinal))
            return lessons;
        var moved = lessons.Replace(oldKey, $"\"{level.level}.{level.version}\":", StringComparison.Ordinal);
        // The config, too, is taken in by its version.
        return new Regex("""(?<="version":\s*)\d+""").Replace(moved, old => $"{int.Parse(old.Value) + 1}", 1);
    }
}
