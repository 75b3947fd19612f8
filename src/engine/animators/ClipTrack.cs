/*
 * Turns the keys of one property into values and samples them by time: numbers are blended, other
 * things hold until the next key. Call readFor first, as it fills the array that numberAt or
 * thingAt reads. Both need at least one key, and keys in order of time.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>The way of one property through a clip.</summary>
internal sealed class ClipTrack(AssetNode node, string target, string property, ClipKey[] keys)
{
    private AnimatedProperty? _readFor;
    private Vector4[] _numbers = [];
    private object?[] _things = [];

    internal AssetNode node { get; } = node;

    /// <summary>The object in the animator's tree; empty for the animator's own.</summary>
    internal string target { get; } = target;

    internal string property { get; } = property;

    internal ClipKey[] keys { get; } = keys;

    /// <summary>Reads the values as the property wants them.</summary>
    internal void readFor(AnimatedProperty animated)
    {
        if (ReferenceEquals(_readFor, animated))
            return;
        if (animated.isNumber)
            _numbers = Array.ConvertAll(keys, key => animated.parse(key.value));
        else
            _things = Array.ConvertAll(keys, key => ValueReader.readFor(animated.type, key.value));
        // Set last, so that after a parse that throws the next call tries again.
        _readFor = animated;
    }

    internal Vector4 numberAt(float time)
    {
        var next = 0;
        while (next < keys.Length && keys[next].time <= time)
            next++;
        if (next == 0)
            return _numbers[0];
        if (next == keys.Length)
            return _numbers[^1];
        // The later key lies after time and the earlier one doesn't, so the divisor is above 0.
        // With keys at 1 and 3, time 1.5 gives 0.25, eased as the later key says.
        var (from, to) = (keys[next - 1].time, keys[next].time);
        return _numbers[next - 1] + (_numbers[next] - _numbers[next - 1]) * Easing.evaluate(keys[next].ease, (time - from) / (to - from));
    }

    internal object? thingAt(float time)
    {
        var at = 0;
        // The tolerance keeps a rounding error from holding the old thing for another frame.
        while (at + 1 < keys.Length && keys[at + 1].time <= time + 1e-5f)
            at++;
        return _things[at];
    }
}
