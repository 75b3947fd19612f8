using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Spare.Match3;

/// <summary>
/// Reads a place whose numbers may have fractions as the nearest whole one, and writes an object with the names of its
/// members in front. No record is read with it today.
/// </summary>
public sealed class FloatToIntVectorsConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(int) || objectType == typeof(float);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        // Not through the serializer that asks, which could come back here for the same value.
        var token = value == null ? JValue.CreateNull() : JToken.FromObject(value, JsonMapper.createSerializer());
        if (token is JObject members)
            members.AddFirst(new JProperty("Keys", new JArray(members.Properties().Select(static x => x.Name).ToList())));
        token.WriteTo(writer);
    }

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var token = JToken.Load(reader);
        return token.Type == JTokenType.Null ? new GridPosition(0, 0) : new GridPosition(read(token, "x"), read(token, "y"));
    }

    /// <summary>Halves go to the even neighbour.</summary>
    private static int read(JToken place, string axis) =>
        place is JObject members && members[axis] is { Type: not JTokenType.Null } number
            ? JsonMapper.read<int>(number)
            : throw new JsonSerializationException($"The place {place.ToString(Formatting.None)} has no \"{axis}\".");
}
