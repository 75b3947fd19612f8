using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Velmora.Game.Core.Json;

/// <summary>
/// Picks the class of a record from what the record says. It is asked only where exactly <typeparamref name="T"/> is
/// declared, and only for reading: records are written by their own members.
/// </summary>
public abstract class DeclaredTypeConverter<T> : JsonConverter where T : class
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(T);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        reader.TokenType == JsonToken.Null ? null : readRecord(JObject.Load(reader));

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
    }

    /// <summary>The record that the object describes, or nothing when it describes none.</summary>
    protected abstract T? readRecord(JObject json);
}
