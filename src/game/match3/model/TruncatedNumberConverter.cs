using System.Globalization;
using Newtonsoft.Json;

namespace Velmora.Game.Match3.Model;

/// <summary>Reads a whole number from any number or numeric text, without what stands behind the point.</summary>
public sealed class TruncatedNumberConverter : JsonConverter<int>
{
    public override bool CanWrite => false;

    public override int ReadJson(JsonReader reader, Type objectType, int existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var text = Convert.ToString(reader.Value, CultureInfo.InvariantCulture);
        return double.TryParse(text, CultureInfo.InvariantCulture, out var number) && Math.Abs(number) <= int.MaxValue ? (int)number : 0;
    }

    public override void WriteJson(JsonWriter writer, int value, JsonSerializer serializer) => writer.WriteValue(value);
}
