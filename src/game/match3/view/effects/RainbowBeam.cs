using System.Numerics;
using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>The picture of a rainbow's ray: a band of all colours that streams within a glow.</summary>
public sealed class RainbowBeam : Component
{
    private const float STREAM = 2.2f;

    /// <summary>The share of the glow's width that the band takes.</summary>
    private const float BAND = 0.62f;

    [Field] private LineRenderer _light = null!;
    [Field] private LineRenderer _line = null!;

    /// <summary>Draws it as it is some seconds after it has left, with a strength of 0 to 1.</summary>
    public void show(Vector3 from, Vector3 head, float time, float strength)
    {
        var width = AnimationParameters.RAINBOW_BEAM_WIDTH * (0.4f + 0.6f * strength);
        foreach (var line in (ReadOnlySpan<LineRenderer>)[_line, _light])
        {
            line.setPosition(0, new Vector2(from.X, from.Y));
            line.setPosition(1, new Vector2(head.X, head.Y));
            line.color = Color.white.withAlpha(strength);
            line.sortingOrder = AnimationParameters.RAINBOW_EFFECT_BEAM_SO - (line == _light ? 1 : 0);
        }
        _light.startWidth = _light.endWidth = width;
        // It breathes, so that it looks alive while it holds.
        _line.startWidth = _line.endWidth = width * (BAND + 0.06f * MathF.Sin(time * 24));
        _line.pictureOffset = time * STREAM;
        sceneObject.setActive(true);
    }
}
