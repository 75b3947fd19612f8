using System.Globalization;
using Newtonsoft.Json;

namespace Velmora.Game.Core.Json;

/// <summary>Reads a number that may have a fraction as a whole one, towards zero; what is no number is 0.</summary>
public sealed class FloatToIntConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) =>
        objectType == typeof(int) || objectType == typeof(float) || objectType == typeof(double);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        writer.WriteValue(Convert.ToInt32(value, CultureInfo.InvariantCulture));

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // The inside of a list or an object must not be taken for the next members.
        reader.Skip();
        var text = Convert.ToString(reader.Value, CultureInfo.InvariantCulture);
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && Math.Abs(number) <= int.MaxValue
            ? (int)number
            : 0;
    }
}
