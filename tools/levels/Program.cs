using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;

const string USAGE = """
    dotnet run --project tools/levels -- check            # all levels; fails when one cannot be played
    dotnet run --project tools/levels -- draw 12          # a level as a drawing in letters
    dotnet run --project tools/levels -- make 12 FILE     # makes a level after such a drawing, or its next version
    dotnet run --project tools/levels -- letters          # what the letters stand for
    dotnet run --project tools/levels -- format           # lays all levels out for reading, one row of cells a line
    """;

const string folder = "assets/Data/Levels";
const string lessonsPath = "assets/Data/Configs/tutorial.json";
switch (args)
{
    case ["check"]:
        return check() ? 0 : 1;
    case ["draw", var id]:
        Console.WriteLine(LevelDrawing.draw(LevelText.read(pathOf(id)).data!));
        return 0;
    case ["make", var id, var drawing]:
        return make(id, File.ReadAllText(drawing)) ? 0 : 1;
    case ["letters"]:
        Console.WriteLine(LevelSymbols.HELP);
        return 0;
    case ["format"]:
        foreach (var path in Directory.GetFiles(folder, "*.json"))
            File.WriteAllText(path, LevelText.write(LevelText.read(path)));
        return 0;
    default:
        Console.WriteLine(USAGE);
        return 1;
}

static string pathOf(string id) => Path.Combine(folder, id + ".json");

static bool make(string id, string drawing)
{
    var path = pathOf(id);
    var level = File.Exists(path) ? LevelText.read(path) : new LevelContainerVO { level = int.Parse(id), version = 0, data = new LevelVO() };
    string lessons;
    try
    {
        lessons = LevelVersions.redraw(level, drawing, File.ReadAllText(lessonsPath));
    }
    catch (FormatException error)
    {
        Console.WriteLine($"{path}: {error.Message}");
        return false;
    }
    if (LevelChecker.findFaults(level.level, level.data!).Count == 0)
    {
        File.WriteAllText(lessonsPath, lessons);
        File.WriteAllText(path, LevelText.write(level));
    }
    return report(path, level);
}

static bool check()
{
    var isGood = true;
    foreach (var path in Directory.GetFiles(folder, "*.json").OrderBy(path => path.Length).ThenBy(path => path))
        isGood &= report(path, LevelText.read(path));
    return isGood;
}

/// <summary>Says what is wrong with a level, and answers whether it can be played.</summary>
static bool report(string path, LevelContainerVO level)
{
    List<string> faults = [.. LevelChecker.findFaults(level.level, level.data!), .. LessonChecker.findFaults(LessonChecker.readLessons(File.ReadAllText(lessonsPath)), level)];
    foreach (var fault in faults)
        Console.WriteLine($"{path}: {fault}");
    return faults.Count == 0;
}
