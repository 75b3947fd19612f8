using System.Globalization;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Binary;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Server.Content;

/// <summary>A version of a level. There are thousands, so each is read only when somebody asks for it, and then kept.</summary>
/// <param name="info">The file that it stands for.</param>
/// <param name="level">Its number.</param>
/// <param name="from">Where its text lies.</param>
/// <param name="isStandIn">Whether that is the text from before the file became faulty.</param>
public sealed class LevelFile(FileInfo info, int level, string from, bool isStandIn = false) : ContentFile(info, isStandIn)
{
    private Kept? _kept;

    public int level { get; } = level;

    public override int version => demand(kept.version);

    /// <summary>When it was last changed, in Unix seconds; null where the file doesn't say.</summary>
    public int? timestamp => kept.timestamp;

    /// <summary>The level with its id, version, time and description.</summary>
    public JRaw json => new(kept.text);

    // Two who ask at the same time both read the file, which does no harm.
    private Kept kept => _kept ??= load();

    /// <summary>The level whose id the file's name begins with; null for files about all levels.</summary>
    public static LevelFile? read(FileInfo info) => findNumber(info) is { } level ? new LevelFile(info, level, info.FullName) : null;

    /// <summary>
    /// Reads a level that somebody has put here, and fails when it is half copied or such that no game takes it. Null for files about all
    /// levels.
    /// </summary>
    public static LevelFile? readChecked(FileInfo info, string from)
    {
        if (findNumber(info) is not { } number)
            return null;
        var content = File.ReadAllBytes(from);
        var text = toText(from, content);
        demand((int?)JsonMapper.read<JObject>(text)["version"]);
        var level = JsonMapper.read<LevelContainerVO>(text);
        if (level.level != number)
            throw new InvalidDataException($"This is level {level.level}, and its file is named like another.");
        LevelChecker.refuseUnplayable(level.data ?? throw new InvalidDataException("It describes no level."));
        var isStandIn = from != info.FullName;
        return new LevelFile(info, number, isStandIn ? from : LastGood.keep(from, content), isStandIn);
    }

    private Kept load()
    {
        var level = JsonMapper.read<JObject>(toText(from, File.ReadAllBytes(from)));
        return new Kept((int?)level["version"], (int?)level["timestamp"], JsonMapper.write(level));
    }

    private static int demand(int? version) => version ?? throw new InvalidDataException("It names no version.");

    private static string toText(string path, byte[] content)
    {
        if (!path.EndsWith(".json"))
            return BinaryText.read(content);
        using var reader = new StreamReader(new MemoryStream(content));
        return reader.ReadToEnd();
    }

    private static int? findNumber(FileInfo info) =>
        int.TryParse(info.Name.Split('.')[0], CultureInfo.InvariantCulture, out var level) ? level : null;

    private sealed record Kept(int? version, int? timestamp, string text);
}
