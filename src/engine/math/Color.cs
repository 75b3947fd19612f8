using System.Globalization;

namespace Velmora.Engine;

/// <summary>A colour with plain (not premultiplied) parts from 0 to 1.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    /// <summary>Opaque white, which tints nothing.</summary>
    public static Color white => new(1, 1, 1);

    /// <summary>Opaque black.</summary>
    public static Color black => new(0, 0, 0);

    /// <summary>Nothing at all.</summary>
    public static Color clear => new(1, 1, 1, 0);

    /// <summary>This colour with another alpha.</summary>
    public Color withAlpha(float alpha) => new(r, g, b, alpha);

    /// <summary>The mixture of two colours; 0 gives the first.</summary>
    public static Color lerp(Color from, Color to, float t) =>
        new(from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t, from.a + (to.a - from.a) * t);

    /// <summary>One colour seen through another.</summary>
    public static Color operator *(Color x, Color y) => new(x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a);

    /// <summary>Reads "#rgb", "#rrggbb" or "#rrggbbaa".</summary>
    public static bool tryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = white;
        if (text.Length == 0 || text[0] != '#')
            return false;
        text = text[1..];
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        switch (text.Length)
        {
            case 3: color = fromBytes((byte)((bits >> 8 & 15) * 17), (byte)((bits >> 4 & 15) * 17), (byte)((bits & 15) * 17)); return true;
            case 6: color = fromBytes((byte)(bits >> 16), (byte)(bits >> 8), (byte)bits); return true;
            case 8: color = fromBytes((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits); return true;
            default: return false;
        }
    }

    /// <summary>A colour from parts of 0 to 255.</summary>
    public static Color fromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>The colour as "#rrggbbaa".</summary>
    public override string ToString() => $"#{toByte(r):X2}{toByte(g):X2}{toByte(b):X2}{toByte(a):X2}";

    /// <summary>A part of 0 to 1 as a byte.</summary>
    public static byte toByte(float part) => (byte)Math.Clamp((int)MathF.Round(part * 255), 0, 255);
}
