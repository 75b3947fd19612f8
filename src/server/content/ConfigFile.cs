using System.Collections.Concurrent;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Content.Configs;

namespace Velmora.Server.Content;

/// <summary>A configuration and its text.</summary>
public sealed class ConfigFile : ContentFile
{
    /// <summary>Those that ship with the game. Nobody changes them, so that all servers in the process may share them.</summary>
    [Memo] private static readonly ConcurrentDictionary<string, ConfigFile> _shipped = new();

    private readonly Lazy<BaseConfig> _config;

    private ConfigFile(FileInfo info, string text, BaseConfig head, Lazy<BaseConfig> config, bool isStandIn) : base(info, isStandIn) =>
        (this.text, name, version, _config) = (text, head.name, head.version, config);

    public string name { get; }

    public override int version { get; }

    /// <summary>What it says; only name and version where this game has no record for it.</summary>
    public BaseConfig config => _config.Value;

    public string text { get; }

    public JRaw json => new(text);

    /// <summary>
    /// One of the game's own. They are whole, and each start of the game waits for them: so only name and version are read now,
    /// and the rest when somebody asks for it.
    /// </summary>
    public static ConfigFile? readShipped(FileInfo info)
    {
        if (_shipped.TryGetValue(info.FullName, out var known) && known.isCurrent(info))
            return known;
        var text = File.ReadAllText(info.FullName);
        var head = readHead(text);
        if (head.name == "")
            return null;
        return _shipped[info.FullName] = new ConfigFile(info, text, head, new Lazy<BaseConfig>(() => readLate(text, head)), false);
    }

    /// <summary>Fails where a game could not play with it.</summary>
    /// <param name="info">The file that it stands for.</param>
    /// <param name="from">Where its text lies.</param>
    public static ConfigFile? read(FileInfo info, string from)
    {
        var text = File.ReadAllText(from);
        var config = ConfigConverter.readAny(text);
        return config.name == "" ? null : new ConfigFile(info, text, config, new Lazy<BaseConfig>(config), from != info.FullName);
    }

    private static BaseConfig readHead(string text)
    {
        var head = new BaseConfig();
        using var json = new JsonTextReader(new StringReader(text));
        while (json.Read())
            if (json is { Depth: 1, TokenType: JsonToken.PropertyName, Value: "name" })
                head.name = json.ReadAsString() ?? "";
            else if (json is { Depth: 1, TokenType: JsonToken.PropertyName, Value: "version" })
                head.version = json.ReadAsInt32() ?? 0;
        return head;
    }

    private static BaseConfig readLate(string text, BaseConfig head)
    {
        try
        {
            return ConfigConverter.readAny(text);
        }
        catch (JsonException error)
        {
            Log.error($"[ServerContent] {error.Message}");
            return head;
        }
    }
}
