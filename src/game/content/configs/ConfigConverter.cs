using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Content.Configs;

/// <summary>Reads a configuration as the record that its name stands for. Names without a record give none.</summary>
public sealed class ConfigConverter : DeclaredTypeConverter<BaseConfig>
{
    /// <summary>Reads the text of one configuration.</summary>
    public static BaseConfig? readConfig(string text) => JsonMapper.readOptional<BaseConfig>(text, new ConfigConverter());

    /// <summary>Reads a text whose record is known.</summary>
    public static BaseConfig readConfig(string text, Type type) => (BaseConfig)JsonMapper.read(text, type, convertersOf(type));

    protected override BaseConfig? readRecord(JObject json)
    {
        if (!json.TryGetValue("name", out var token))
            return null;
        var name = token.Type == JTokenType.Null ? null : token.ToString();
        if (name != null && ConfigNames.getTypeByConfigName(name) is { } type)
            return (BaseConfig)JsonMapper.read(json, type, convertersOf(type));
        Log.error($"Try to deserialize unknown config with name : {name} Please add config deserializer to ConfigConverter");
        return null;
    }

    private static JsonConverter[] convertersOf(Type type) =>
        type == typeof(TutorialConfig) ? [new TutorialConfigConverter()] : [];
}
