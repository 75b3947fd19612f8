namespace Velmora.Engine;

/// <summary>
/// Decides how many frames of the game pass for each picture shown, in step with the display, and how many pictures a resting game needs.
/// </summary>
public sealed class FramePacer
{
    private const int most = 4;

    // Nobody sees more of what only sways, or looks closely at a window in which they don't play.
    private const double picturesOfCalm = 30;
    private const double picturesBesides = 15;

    private readonly double _period;
    private double _owed;
    private double _drift;

    /// <summary>Keeps pace with a display that shows so many pictures a second.</summary>
    public FramePacer(double refreshRate)
    {
        if (!(refreshRate >= 20))
            refreshRate = 60;
        // Displays that call themselves 59.94 Hz still get one frame each.
        var even = Math.Round(refreshRate / 30) * 30;
        _period = 1 / (Math.Abs(refreshRate / even - 1) < 0.02 ? even : refreshRate);
    }

    /// <summary>The display's time for one picture, in seconds.</summary>
    public double period => _period;

    /// <summary>After how many periods of the display the next picture is due.</summary>
    public int periodsToNextPicture(bool isCalm, bool hasFocus) =>
        hasFocus && !isCalm ? 1 : Math.Max((int)Math.Round(1 / ((hasFocus ? picturesOfCalm : picturesBesides) * _period)), 1);

    /// <summary>
    /// The frames due after the time that has really passed since the last answer; 0 to 4, and more only where pictures were left
    /// out on purpose.
    /// </summary>
    public int next(double elapsed, int frameRate, int periods = 1)
    {
        // The display ticks evenly, whatever the moments at which this is called.
        var shown = Math.Max(Math.Round(elapsed / _period), 1);
        if (Math.Abs(elapsed - shown * _period) < _period * 0.4)
        {
            // A display that is really faster or slower than it says must not change the game's speed; a hair's breadth is forgiven.
            _drift = _drift * 0.99 + elapsed - shown * _period;
            elapsed = shown * _period;
            if (Math.Abs(_drift) > _period)
            {
                elapsed += Math.CopySign(_period, _drift);
                _drift -= Math.CopySign(_period, _drift);
            }
        }
        _owed += elapsed * frameRate;
        var frames = (int)(_owed + 1e-6);
        var allowed = most + (int)Math.Ceiling((periods - 1) * _period * frameRate);
        _owed = frames > allowed ? 0 : Math.Max(_owed - frames, 0);
        return Math.Min(frames, allowed);
    }
}
