using System.Numerics;
using Velmora.Engine;

namespace Velmora.Game.Match3.View.Effects;

/// <summary>A ray of light that shoots from a rainbow to a piece and holds it until the blow.</summary>
public sealed class RainbowBeam : Component
{
    private const float FLY_TIME = 0.15f;
    private const float FADE_TIME = 0.15f;
    private const float STREAM = 2.2f;

    [Field] private LineRenderer _light = null!;
    [Field] private LineRenderer _line = null!;

    private Vector3 _from;
    private Vector3 _to;
    private float _time;
    private float _end;
    private Action? _onLanded;

    /// <summary>Shoots after a delay and goes out at the end, both counted from now.</summary>
    public void shoot(Vector3 from, Vector3 to, float delay, float end, Action onLanded)
    {
        (_from, _to, _time, _end, _onLanded) = (from, to, -delay, end - delay, onLanded);
        _line.positionCount = _light.positionCount = 2;
        draw(0, 0);
        sceneObject.setActive(true);
    }

    protected override void onFrame()
    {
        _time += World.current.clock.deltaTime;
        if (_time < 0)
            return;
        if (_time >= _end)
        {
            get<GameFieldEffect>()!.release();
            return;
        }
        var reach = Easing.evaluate(Ease.OutQuad, Math.Clamp(_time / FLY_TIME, 0, 1));
        draw(reach, Math.Clamp((_end - _time) / FADE_TIME, 0, 1));
        if (reach < 1 || _onLanded is not { } landed)
            return;
        _onLanded = null;
        landed();
    }

    private void draw(float reach, float strength)
    {
        var head = Vector3.Lerp(_from, _to, reach);
        foreach (var line in (ReadOnlySpan<LineRenderer>)[_line, _light])
        {
            line.setPosition(0, new Vector2(_from.X, _from.Y));
            line.setPosition(1, new Vector2(head.X, head.Y));
            line.color = Color.white.withAlpha(strength);
        }
        _line.pictureOffset = _time * STREAM;
        // It breathes, so that it looks alive while it holds.
        _line.startWidth = _line.endWidth = (0.62f + 0.06f * MathF.Sin(_time * 24)) * (0.4f + 0.6f * strength);
    }
}
