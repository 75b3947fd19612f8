/*
 * Tests one parameter, found by its index in the animator's values, against a fixed number; flags
 * and triggers count as 0 or 1.
 */
namespace Velmora.Engine;

/// <summary>A question to one parameter.</summary>
internal readonly record struct AnimatorCondition(int parameter, ParameterKind kind, char comparison, float value)
{
    internal bool holds(float[] values)
    {
        var now = values[parameter];
        return comparison switch
        {
            '=' => now == value,
            '!' => now != value,
            '<' => now < value,
            '>' => now > value,
            _ => false,
        };
    }
}
