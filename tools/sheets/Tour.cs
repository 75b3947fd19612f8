using Velmora.Engine;

namespace Velmora.Tools.Sheets;

/// <summary>Walks through the whole game in one look, and keeps a picture of each screen.</summary>
public sealed class Tour(Look look)
{
    private readonly HashSet<string> _names = [];

    public Look look { get; } = look;

    public List<Picture> pictures { get; } = [];

    /// <summary>What can't be shown, and what is wrong with what is.</summary>
    public SortedSet<string> faults { get; } = [];

    /// <summary>The popups of which there is a picture.</summary>
    public HashSet<Type> shown { get; } = [];

    /// <summary>What has been on the screen, by the parts that were on.</summary>
    public HashSet<string> faces { get; } = [];

    public void make(IEnumerable<Visit> visits)
    {
        foreach (var visit in visits)
        {
            var folder = Directory.CreateTempSubdirectory("velmora-sheets-").FullName;
            foreach (var (path, text) in visit.files)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
                File.WriteAllText(Path.Combine(folder, path), text);
            }
            try
            {
                GameDriver.play(game => visit.story(new Visitor(game, this)),
                    new WorldOptions { dataFolder = folder, cacheFolder = Path.Combine(folder, "cache") }, longest: 20000);
            }
            catch (Exception failure)
            {
                faults.Add(
                    $"The visit \"{visit.name}\" has broken off: {(failure is DriverFailure ? failure.Message.Split('\n')[0] : failure)}");
            }
            finally
            {
                Directory.Delete(folder, true);
            }
        }
    }

    /// <summary>Keeps the screen as it is, under a name of its own.</summary>
    public void keep(string name)
    {
        var (number, free) = (1, name);
        while (!_names.Add(free))
            free = $"{name} {++number}";
        using var picture = Screenshot.take(look.width / Sheet.SHRINK, look.height / Sheet.SHRINK);
        pictures.Add(new Picture(free, picture.toPng()));
    }
}
