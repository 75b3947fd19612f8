using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Content;

/// <summary>A configuration and its text.</summary>
public sealed class ConfigFile(FileInfo info, BaseConfig config, string text, bool isStandIn) : ContentFile(info, isStandIn)
{
    public string name => config.name;

    public override int version => config.version;

    /// <summary>What it says; only name and version where this game has no record for it.</summary>
    public BaseConfig config { get; } = config;

    public JRaw json => new(text);

    /// <summary>Fails where a game could not play with it.</summary>
    /// <param name="info">The file that it stands for.</param>
    /// <param name="from">Where its text lies.</param>
    public static ConfigFile? read(FileInfo info, string from)
    {
        var text = File.ReadAllText(from);
        var config = ConfigConverter.readAny(text);
        return config.name == "" ? null : new ConfigFile(info, config, text, from != info.FullName);
    }
}
