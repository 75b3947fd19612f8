using Velmora.Game.Match3.Model;
using Velmora.Tools.Levels;

const string USAGE = """
    dotnet run --project tools/levels -- check            # all levels; fails when one cannot be played
    dotnet run --project tools/levels -- draw 12          # a level as a picture in letters
    dotnet run --project tools/levels -- format           # lays all levels out for reading, one row of cells a line
    """;

var folder = args.Length > 2 ? args[2] : "assets/Data/Levels";
switch (args)
{
    case ["check", ..]:
        return check() ? 0 : 1;
    case ["draw", var id, ..]:
        Console.WriteLine(LevelText.draw(LevelText.read(Path.Combine(folder, id + ".json")).data!));
        return 0;
    case ["format", ..]:
        foreach (var path in Directory.GetFiles(folder, "*.json"))
            File.WriteAllText(path, LevelText.write(LevelText.read(path)));
        return 0;
    default:
        Console.WriteLine(USAGE);
        return 1;
}

bool check()
{
    var isGood = true;
    foreach (var path in Directory.GetFiles(folder, "*.json").OrderBy(path => path.Length).ThenBy(path => path))
    {
        var level = LevelText.read(path);
        foreach (var fault in LevelChecker.findFaults(level.level, level.data!))
        {
            Console.WriteLine($"{path}: {fault}");
            isGood = false;
        }
    }
    return isGood;
}
