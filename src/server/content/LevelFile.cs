using System.Globalization;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Binary;
using Velmora.Game.Core.Json;

namespace Velmora.Server.Content;

/// <summary>A version of a level. There are thousands, so each is read only when somebody asks for it.</summary>
public sealed class LevelFile(FileInfo info, int level) : ContentFile(info)
{
    private int? _version;

    public int level { get; } = level;

    public override int version => _version ??= (int?)load()["version"] ?? throw new InvalidDataException("It names no version.");

    /// <summary>The level with its id, version, time and description.</summary>
    public JObject load()
    {
        var text = path.EndsWith(".json") ? File.ReadAllText(path) : BinaryText.read(File.ReadAllBytes(path));
        return JsonMapper.read<JObject>(text);
    }

    /// <summary>The level whose id the file's name begins with; null for files about all levels.</summary>
    public static LevelFile? read(FileInfo info) =>
        int.TryParse(info.Name.Split('.')[0], CultureInfo.InvariantCulture, out var level) ? new LevelFile(info, level) : null;
}
