using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>The files of the levels and of their lessons, which change together.</summary>
public sealed class LevelFolder(string folder, string lessonsPath, TextWriter output)
{
    public string pathOf(string id) => Path.Combine(folder, id + ".json");

    /// <summary>Makes a level after a drawing, or its next version. Nothing is written unless it can be played with its lessons.</summary>
    public bool make(string id, string drawing)
    {
        var path = pathOf(id);
        var level = File.Exists(path)
            ? LevelText.read(path)
            : new LevelContainerVO { level = int.Parse(id), version = 0, data = new LevelVO() };
        string lessons;
        try
        {
            lessons = LevelVersions.redraw(level, drawing, File.ReadAllText(lessonsPath));
        }
        catch (FormatException error)
        {
            output.WriteLine($"{path}: {error.Message}");
            return false;
        }
        if (!report(path, level, lessons))
            return false;
        File.WriteAllText(lessonsPath, lessons);
        File.WriteAllText(path, LevelText.write(level));
        return true;
    }

    public bool check()
    {
        var isGood = true;
        foreach (var path in Directory.GetFiles(folder, "*.json").OrderBy(path => path.Length).ThenBy(path => path))
            isGood &= report(path, LevelText.read(path), File.ReadAllText(lessonsPath));
        return isGood;
    }

    /// <summary>Says what is wrong with a level, and answers whether it can be played.</summary>
    private bool report(string path, LevelContainerVO level, string lessons)
    {
        List<string> faults = [.. LevelChecker.findFaults(level.level, level.data!),
            .. LessonChecker.findFaults(LessonChecker.readLessons(lessons), level)];
        if (faults.Count == 0 && WaysOut.findFault(level.data!) is { } fault)
            faults.Add(fault);
        foreach (var line in faults.Concat(LevelChecker.findWarnings(level.data!).Select(static warning => "warning: " + warning)))
            output.WriteLine($"{path}: {line}");
        return faults.Count == 0;
    }
}
