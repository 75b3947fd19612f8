using System.Numerics;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Colors;

/// <summary>The colours that a new piece should not have, each with one reason.</summary>
public sealed class ExcludedColors
{
    private readonly ExcludeColorReason[] _reasons = new ExcludeColorReason[(int)GemColors.MAX + 1];

    /// <summary>One bit for each colour.</summary>
    private uint _colors;

    public int count => BitOperations.PopCount(_colors);

    public bool contains(GemColors color) => (_colors >> (int)color & 1) != 0;

    /// <summary>Excludes a colour; one that is excluded already keeps its reason.</summary>
    public void add(GemColors color, ExcludeColorReason reason)
    {
        if (color == GemColors.NONE || contains(color))
            return;
        _colors |= 1u << (int)color;
        _reasons[(int)color] = reason;
    }

    public ExcludeColorReason getExcludeReason(GemColors color) => contains(color) ? _reasons[(int)color] : ExcludeColorReason.DontKnow;

    public void changeExcludeReason(GemColors color, ExcludeColorReason reason) => _reasons[(int)color] = reason;

    /// <summary>Allows the colours again that were excluded for that reason.</summary>
    public void remove(ExcludeColorReason reason)
    {
        for (var color = 0; color < _reasons.Length; color++)
            if (_reasons[color] == reason)
                _colors &= ~(1u << color);
    }

    public void clear() => _colors = 0;
}
