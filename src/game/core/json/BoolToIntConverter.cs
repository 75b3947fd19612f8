using Newtonsoft.Json;

namespace Velmora.Game.Core.Json;

/// <summary>Writes a flag as 1 or 0 and reads either form.</summary>
public sealed class BoolToIntConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(bool) || objectType == typeof(int);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        writer.WriteValue(value is true or 1 ? 1 : 0);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // The inside of a list or an object must not be taken for the next members.
        reader.Skip();
        return reader.Value?.ToString() is "1" or "True";
    }
}
