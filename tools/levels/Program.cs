using Velmora.Tools.Levels;
using Velmora.Tools.Levels.Composing;

const string USAGE = """
    dotnet run --project tools/levels -- check            # all levels; fails when one cannot be played
    dotnet run --project tools/levels -- draw 12          # a level as a drawing in letters
    dotnet run --project tools/levels -- make 12 FILE     # makes a level after such a drawing, or its next version
    dotnet run --project tools/levels -- letters          # what the letters stand for
    dotnet run --project tools/levels -- format           # lays all levels out for reading, one row of cells a line
    dotnet run -c Release --project tools/levels -- fit 31 151-160      # gives levels the moves that their kind asks for, and says what else is wrong
    dotnet run -c Release --project tools/levels -- compose 151-500     # composes those that are not there yet
    dotnet run -c Release --project tools/levels -- compose another 173 # throws a composed level out and makes another
    dotnet run -c Release --project tools/levels -- compose elsewhere 173  # lays its idea out on another outline
    dotnet run -c Release --project tools/levels -- compose with "collect BOMB" 173    # gives it a twist of twists.txt
    dotnet run -c Release --project tools/levels -- compose richer 151-500       # adds twists where the road asks for more than there is
    """;

const string folder = "assets/Data/Levels";
var levels = new LevelFolder(folder, "assets/Data/Configs/tutorial.json", Console.Out);
switch (args)
{
    case ["check"]:
        return levels.check() ? 0 : 1;
    case ["draw", var id]:
        Console.WriteLine(LevelDrawing.draw(LevelText.read(levels.pathOf(id)).data!));
        return 0;
    case ["make", var id, var drawing]:
        return levels.make(id, File.ReadAllText(drawing)) ? 0 : 1;
    case ["letters"]:
        Console.WriteLine(LevelSymbols.help);
        return 0;
    case ["format"]:
        foreach (var path in Directory.GetFiles(folder, "*.json"))
            File.WriteAllText(path, LevelText.write(LevelText.read(path)));
        return 0;
    case ["fit", .. var ranges]:
        var fitter = new LevelFitter(levels, composed(), Console.Out);
        return ranges.SelectMany(read).Count(id => !fitter.fit(id)) == 0 ? 0 : 1;
    case ["compose", "another", .. var ids]:
        return ids.Select(int.Parse).Count(id => !composer().composeAnother(id)) == 0 ? 0 : 1;
    case ["compose", "elsewhere", .. var ids]:
        var moving = composer();
        return ids.Select(int.Parse).Count(id => !moving.move(id)) == 0 ? 0 : 1;
    case ["compose", "with", var twist, .. var ids]:
        var twisting = composer();
        return ids.Select(int.Parse).Count(id => !twisting.composeWith(twist, id)) == 0 ? 0 : 1;
    case ["compose", "richer", .. var ranges]:
        var enriching = composer();
        return ranges.SelectMany(read).Count(id => !enriching.enrich(id)) == 0 ? 0 : 1;
    case ["compose", .. var ranges] when ranges.Length > 0:
        var composing = composer();
        return ranges.SelectMany(read).Count(id => !composing.compose(id)) == 0 ? 0 : 1;
    default:
        Console.WriteLine(USAGE);
        return 1;
}

ComposedList composed() => new("tools/levels/composing/composed.txt");

Composer composer() => new(levels, composed(), Console.Out);

// A number, or a range such as 151-160.
static IEnumerable<int> read(string range)
{
    var ends = range.Split('-').Select(int.Parse).ToArray();
    return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
}
