using System.Numerics;

namespace Velmora.Engine;

/// <summary>A seeded stream of chance; the same seed gives the same sequence on every machine.</summary>
public sealed class Chance
{
    private ulong _a;
    private ulong _b;

    /// <summary>Starts a stream.</summary>
    public Chance(ulong seed) => reseed(seed);

    /// <summary>Starts the stream again from a seed.</summary>
    public void reseed(ulong seed)
    {
        _a = mix(ref seed);
        _b = mix(ref seed);
        if ((_a | _b) == 0)
            _a = 1;
    }

    /// <summary>
    /// A whole number from <paramref name="min"/> up to, not including, <paramref name="max"/>; min when the range is empty.
    /// </summary>
    public int range(int min, int max)
    {
        if (max <= min)
            return min;
        var span = (ulong)((long)max - min);
        return (int)(min + (long)(((UInt128)next() * span) >> 64));
    }

    /// <summary>A number from <paramref name="min"/> to <paramref name="max"/>, both ends included.</summary>
    public float range(float min, float max) => min + (max - min) * (float)((next() >> 40) / (double)((1 << 24) - 1));

    /// <summary>A number from 0 up to, not including, 1.</summary>
    public double unit() => (next() >> 11) * (1.0 / (1UL << 53));

    /// <summary>True with the given probability.</summary>
    public bool happens(double probability) => unit() < probability;

    /// <summary>One of the items.</summary>
    public T pick<T>(IReadOnlyList<T> items) => items[range(0, items.Count)];

    /// <summary>Puts the items in a random order.</summary>
    public void shuffle<T>(IList<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var j = range(0, i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }

    /// <summary>The next 64 random bits.</summary>
    public ulong next()
    {
        var a = _a;
        var b = _b;
        var result = a + b;
        b ^= a;
        _a = BitOperations.RotateLeft(a, 24) ^ b ^ (b << 16);
        _b = BitOperations.RotateLeft(b, 37);
        return result;
    }

    private static ulong mix(ref ulong seed)
    {
        var z = seed += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
