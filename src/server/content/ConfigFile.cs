using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Content;

/// <summary>A configuration and its text.</summary>
public sealed class ConfigFile(FileInfo info, BaseConfig config, string text, bool isStandIn) : ContentFile(info, isStandIn)
{
    /// <summary>Those that ship with the game. Nobody changes them, so that all servers in the process may share them.</summary>
    [Memo] private static readonly ConcurrentDictionary<string, ConfigFile> _shipped = new();

    public string name => config.name;

    public override int version => config.version;

    /// <summary>What it says; only name and version where this game has no record for it.</summary>
    public BaseConfig config { get; } = config;

    public string text { get; } = text;

    public JRaw json => new(text);

    /// <summary>One of the game's own.</summary>
    public static ConfigFile? readShipped(FileInfo info)
    {
        if (_shipped.TryGetValue(info.FullName, out var known) && known.isCurrent(info))
            return known;
        var file = read(info, info.FullName);
        if (file != null)
            _shipped[info.FullName] = file;
        return file;
    }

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
