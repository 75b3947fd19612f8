using Newtonsoft.Json;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Net.Transport;

/// <summary>
/// A request to the game server. Its public fields are what the server reads; a command is not changed any more once it
/// has been handed to a sender.
/// </summary>
/// <param name="commandName">The name by which the server knows it.</param>
/// <param name="deviceId">Whose it is.</param>
/// <param name="countsOnce">Whether it counts or pays something, and so gets a <see cref="commandKey"/>.</param>
public abstract class BaseServerCommand(string commandName, string? deviceId = null, bool countsOnce = false)
{
    private readonly string _commandName = commandName;

    /// <summary>A tag of a debugging session; the game leaves it out.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string? debugSession;

    /// <summary>The configurations that the game holds, where the server may answer with newer ones.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public List<ConfigNameAndVersion>? configs;

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string? deviceId = deviceId;

    /// <summary>
    /// Goes with each attempt, so that the server does the work once and answers a repetition with the reply that it has
    /// kept. A command that is sent again from the save is given the key that it had.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string? commandKey = countsOnce ? makeKey() : null;

    /// <summary>Whether it only tells or asks about a live event. Without that word the server takes it for the player's pick.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public bool? onlyAsks;

    /// <summary>Seconds that a request may take; 0 for the usual time.</summary>
    [JsonIgnore] public int customTimeout { get; set; }

    /// <summary>A key that no other command has.</summary>
    public static string makeKey() => Guid.NewGuid().ToString("N");

    public string getCommandName() => _commandName;

    /// <summary>The JSON text of the command alone, without the envelope in which it travels.</summary>
    public string getData()
    {
        prepareToSend();
        return JsonMapper.write(this);
    }

    /// <summary>Lists configurations, so that the server can answer with newer ones. An empty list changes nothing.</summary>
    public void addConfigVersionsToCheck(IEnumerable<BaseConfig>? configVersionsToCheck)
    {
        var listed = configVersionsToCheck?.Select(config => new ConfigNameAndVersion { name = config.name, version = config.version })
            .ToList();
        if (listed is { Count: > 0 })
            configs = listed;
    }

    /// <summary>
    /// Called on the main thread each time the command is about to be written: the moment to take a copy of what the game
    /// goes on changing while a worker writes the text.
    /// </summary>
    public virtual void prepareToSend()
    {
    }

    public sealed class ConfigNameAndVersion
    {
        public string? name;
        public int version;
    }
}
