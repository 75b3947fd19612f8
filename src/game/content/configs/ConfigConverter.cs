using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>
/// Reads a configuration as the record that its name stands for; one with which nobody could play is an error. Names without
/// a record give none.
/// </summary>
public sealed class ConfigConverter : DeclaredTypeConverter<BaseConfig>
{
    /// <summary>Reads the text of one configuration.</summary>
    public static BaseConfig? readConfig(string text) => JsonMapper.readOptional<BaseConfig>(text, new ConfigConverter());

    /// <summary>
    /// Reads a configuration that is to be kept or handed on; a <see cref="JsonException"/> says why it may not be. Of names
    /// that this game has no use for it reads no more than name and version: a newer game may know them.
    /// </summary>
    public static BaseConfig readAny(string text)
    {
        var head = JsonMapper.read<BaseConfig>(text);
        return ConfigNames.getTypeByConfigName(head.name) == null ? head : readConfig(text) ?? head;
    }

    /// <summary>Reads a text whose record is known, and which ships with the game.</summary>
    public static BaseConfig readConfig(string text, Type type) => (BaseConfig)JsonMapper.read(text, type, convertersOf(type));

    protected override BaseConfig? readRecord(JObject json)
    {
        if (!json.TryGetValue("name", out var token))
            return null;
        var name = token.Type == JTokenType.Null ? null : token.ToString();
        if (name != null && ConfigNames.getTypeByConfigName(name) is { } type)
            return readChecked(json, type);
        Log.error($"Try to deserialize unknown config with name : {name} Please add config deserializer to ConfigConverter");
        return null;
    }

    private static BaseConfig readChecked(JObject json, Type type)
    {
        try
        {
            var config = (BaseConfig)JsonMapper.read(json, type, convertersOf(type));
            return (EmptyEntries.find(json, config) ?? config.findFault()) is { } fault
                ? throw new JsonSerializationException(fault)
                : config;
        }
        catch (JsonException error)
        {
            throw new JsonSerializationException($"{json["name"]} version {json["version"]}: {error.Message}", error);
        }
    }

    private static JsonConverter[] convertersOf(Type type) =>
        type.GetCustomAttribute<ConfigAttribute>()?.converter is { } converter ? [(JsonConverter)Activator.CreateInstance(converter)!] : [];
}
