using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Server.Content;

/// <summary>A configuration and its text.</summary>
public sealed class ConfigFile(FileInfo info, string name, int version, JRaw json) : ContentFile(info)
{
    public string name { get; } = name;

    public override int version { get; } = version;

    public JRaw json { get; } = json;

    public static ConfigFile? read(FileInfo info)
    {
        var text = File.ReadAllText(info.FullName);
        var config = JsonMapper.read<BaseConfig>(text);
        return config.name == "" ? null : new ConfigFile(info, config.name, config.version, new JRaw(text));
    }
}
