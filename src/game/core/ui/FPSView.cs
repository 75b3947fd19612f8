namespace Velmora.Game.Core.Ui;

/// <summary>Shows testers how long a frame takes.</summary>
public sealed class FPSView : Component
{
    private const float FEWEST_FRAMES = 29;

    private float _deltaTime;
    private double _last;

    protected override void onCreated() => sceneObject.survivesSceneChange = true;

    protected override void onFrame()
    {
        var now = World.current.clock.utcNow.Ticks / (double)TimeSpan.TicksPerSecond;
        if (_last > 0)
            _deltaTime += ((float)(now - _last) - _deltaTime) * 0.1f;
        _last = now;
        if (get<Label>() is not { } label || _deltaTime <= 0)
            return;
        label.text = $"{_deltaTime * 1000:0.0} ms ({1 / _deltaTime:0.} fps)";
        label.faceColor = 1 / _deltaTime >= FEWEST_FRAMES ? new Color(0, 1, 0) : new Color(1, 0, 0);
    }
}
