/*
 * Times the gap between its own frames, smooths it and draws it as milliseconds and frames per
 * second, in green from 29 frames up and in red below.
 */
namespace Velmora.Game.Core.Ui;

/// <summary>Shows testers how long a frame takes.</summary>
public sealed class FPSView : Component
{
    private const float FEWEST_FRAMES = 29;

    private float _deltaTime;
    private DateTime? _last;

    public void toggle() => enabled = !enabled;

    protected override void onCreated() => sceneObject.survivesSceneChange = true;

    /// <summary>
    /// Otherwise the time spent switched off would count as one long frame.
    /// </summary>
    protected override void onDisabled() => _last = null;

    protected override void onFrame()
    {
        // By the wall: game time takes whole steps, however late they come.
        var now = World.current.clock.utcNow;
        // Goes a tenth of the way to the newest gap: after 16 ms, a frame of 36 ms gives 18 ms.
        if (_last is { } last)
            _deltaTime += ((float)(now - last).TotalSeconds - _deltaTime) * 0.1f;
        _last = now;
        // Nothing has been measured before the second frame, and 1 / _deltaTime needs a value
        // above zero.
        if (_deltaTime <= 0)
            return;
        var size = Screen.height * 2 / 50;
        TesterGui.current.label(new Rect(10, 10, Screen.width, size * 2), $"{_deltaTime * 1000:0.0} ms ({1 / _deltaTime:0.} fps)", size,
            1 / _deltaTime >= FEWEST_FRAMES ? new Color(0, 1, 0) : new Color(1, 0, 0));
    }
}
