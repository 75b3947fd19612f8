using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>A stored or downloaded level: which one it is, and its description as text that is read when it is asked for.</summary>
public sealed class LevelContainerVO
{
    [JsonProperty("data")]
    public JRaw? rawData;

    public int level;
    public int version;
    public int timestamp;

    /// <summary>The description, read anew at every call.</summary>
    [JsonIgnore]
    public LevelVO? data
    {
        get => rawData?.Value is string text ? JsonMapper.read<LevelVO>(text) : null;
        set => rawData = value == null ? null : new JRaw(JsonMapper.write(value));
    }
}
