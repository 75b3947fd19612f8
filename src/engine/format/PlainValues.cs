/*
 * Turns text into a boxed value of the type that a member wants. read goes from the special to the
 * general: types with a notation of their own come first, then the remaining primitives through
 * Convert, and last other structures, whose constructor readNumbers fills by reflection. The order
 * matters, as a later branch would also accept some of the earlier types. Null means that the type
 * is no plain value, while bad text for a plain type throws a FormatException.
 */
using System.Globalization;
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Reads numbers, flags, colours, vectors, curves and the like.</summary>
internal static class PlainValues
{
    /// <summary>The value as the type wants it, or null for a type that is no plain value.</summary>
    internal static object? read(Type type, string text)
    {
        // Enum.TryParse separates combined names by commas, so "Left Right" is read as Left,Right
        // and gives both flags.
        if (type.IsEnum)
            return Enum.TryParse(type, text.Replace(' ', ','), out var choice)
                ? choice
                : throw new FormatException($"\"{text}\" is no {type.Name}{Guess.hint(text, Enum.GetNames(type))}");
        if (type == typeof(bool))
            return bool.TryParse(text, out var flag) ? flag : throw new FormatException($"\"{text}\" should be true or false");
        if (type == typeof(float))
            return Numbers.read(text);
        if (type == typeof(Color))
            return readColor(text);
        // Only two numbers are handled here, with z as 0. Other counts go on to readNumbers, where
        // "5" becomes (5, 5, 5).
        if (type == typeof(Vector3) && Numbers.readAll(text) is [var x, var y])
            return new Vector3(x, y, 0);
        if (type == typeof(Curve))
            return readCurve(text);
        if (type.IsPrimitive || type == typeof(decimal))
        {
            // Convert throws one exception for text that is no number and another for one out of
            // range, such as 300 for a byte; both end in the same message.
            try
            {
                return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                throw new FormatException($"\"{text}\" is no {type.Name}");
            }
        }
        // Strings and other classes arrive here and give null.
        return type.IsValueType ? readNumbers(type, text) : null;
    }

    private static Color readColor(string text) => text switch
    {
        "white" => Color.white,
        "black" => Color.black,
        "clear" => Color.clear,
        _ => Color.tryParse(text, out var color)
            ? color
            : throw new FormatException($"\"{text}\" is no colour such as #FF8800 or #FF880080"),
    };

    /// <summary>A small structure of numbers, in the order of its constructor; one number stands for all.</summary>
    private static object readNumbers(Type type, string text)
    {
        // Takes the longest constructor made up of primitives only, so a Vector3 is built from x,
        // y and z, not from its single-number constructor.
        var constructor = type.GetConstructors()
            .Where(static x => x.GetParameters().Length > 0 && x.GetParameters().All(static p => p.ParameterType.IsPrimitive))
            .MaxBy(static x => x.GetParameters().Length)
            ?? throw new FormatException($"a {type.Name} can't be written in a file");
        var parameters = constructor.GetParameters();
        var numbers = Numbers.readAll(text);
        if (numbers.Length == 1)
            numbers = Enumerable.Repeat(numbers[0], parameters.Length).ToArray();
        if (numbers.Length != parameters.Length)
            throw new FormatException($"\"{text}\" should be {string.Join(", ", parameters.Select(static x => x.Name))}");
        // The numbers were read as floats, and Invoke needs the exact types. For an int parameter
        // Convert rounds, so 1.6 becomes 2.
        return constructor.Invoke(
            parameters.Zip(numbers, static (x, number) => Convert.ChangeType(number, x.ParameterType, CultureInfo.InvariantCulture))
                .ToArray());
    }

    private static Curve readCurve(string text)
    {
        if (text == "linear")
            return Curve.linear();
        if (text == "easeInOut")
            return Curve.easeInOut();
        // Semicolons separate the keys, blanks or commas the numbers in them. All keys need the
        // same count: "0 0; 1 1" goes to Curve.smooth, keys of four numbers become CurveKeys, and
        // a mixture is refused.
        var keys = text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(static x => Numbers.readAll(x)).ToArray();
        if (keys.All(static x => x.Length == 2))
            return Curve.smooth(keys.Select(static x => new Vector2(x[0], x[1])).ToArray());
        if (keys.All(static x => x.Length == 4))
            return new Curve(keys.Select(static x => new CurveKey(x[0], x[1], x[2], x[3])).ToArray());
        throw new FormatException($"\"{text}\" should be linear, easeInOut, or points such as 0 0; 0.5 1.2; 1 1");
    }
}
