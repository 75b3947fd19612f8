using System.Globalization;
using Newtonsoft.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>Reads a flag that may be stored as true, "True", 1 or "1"; anything else is false.</summary>
public sealed class LooseFlagConverter : JsonConverter<bool>
{
    public override bool CanWrite => false;

    public override bool ReadJson(JsonReader reader, Type objectType, bool existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        Convert.ToString(reader.Value, CultureInfo.InvariantCulture) is "True" or "1";

    public override void WriteJson(JsonWriter writer, bool value, JsonSerializer serializer) => writer.WriteValue(value);
}
