namespace Velmora.Engine;

/// <summary>The time of the running game. It advances in whole frames, so that play, tests and replays see the same sequence.</summary>
public sealed class Clock
{
    /// <summary>The length of a fixed step as the game is told.</summary>
    public const float fixedStep = 0.017f;

    /// <summary>Frames come a little early or late on any machine; only from here on have some been left out.</summary>
    private const double noticeableGap = 0.1;

    private int _frameRate = 60;
    private readonly DateTime _startUtc;
    private double? _seen;
    private double _passedTime;
    private double _countedTime;
    private double _missingTime;

    internal Clock(DateTime startUtc) => _startUtc = startUtc;

    /// <summary>Frames since the start.</summary>
    public long frame { get; private set; }

    /// <summary>Game seconds since the start, slowed or stopped by <see cref="timeScale"/>.</summary>
    public double time { get; private set; }

    /// <summary>Seconds since the start, whatever the time scale.</summary>
    public double realTime { get; private set; }

    /// <summary>Game seconds of this frame.</summary>
    public float deltaTime { get; private set; }

    /// <summary>Seconds of this frame, whatever the time scale.</summary>
    public float realDeltaTime { get; private set; }

    /// <summary>
    /// Seconds of the world outside that this frame stands for, for what is counted down whatever the frames do: its own
    /// length, and that of frames which a slow machine has left out. A pause is told as such and not in it.
    /// </summary>
    public float passedDelta { get; private set; }

    /// <summary>
    /// Seconds of the world outside since the start, with pauses, sleep and all frames that were left out. It doesn't matter to
    /// what the device's clock is set meanwhile.
    /// </summary>
    public double passedTime
    {
        get
        {
            if (held is { } moment)
                return moment.passed;
            var now = (isWallClock ? MachineClock.seconds : realTime) + shift.TotalSeconds;
            if (_seen is { } seen && now > seen)
                _passedTime += now - seen;
            _seen = now;
            return _passedTime;
        }
    }

    /// <summary>How fast game time runs: 1 is normal, 0 stands still.</summary>
    public float timeScale { get; set; } = 1;

    /// <summary>Frames a second: 60, or 30 where the game asks for fewer.</summary>
    public int targetFrameRate
    {
        get => _frameRate;
        set => _frameRate = value is > 0 and <= 30 ? 30 : 60;
    }

    /// <summary>The present moment of the world outside. In headless runs it starts at a fixed day and follows the game's frames.</summary>
    public DateTime utcNow => held?.utc ?? (isWallClock ? DateTime.UtcNow : _startUtc.AddSeconds(realTime)) + shift + wrongBy;

    /// <summary>The present moment in the player's time zone.</summary>
    public DateTimeOffset localNow => isWallClock ? new DateTimeOffset(utcNow).ToLocalTime() : new DateTimeOffset(utcNow, TimeSpan.Zero);

    /// <summary>Moves the world's clock, for tests of what takes hours. The game takes it for a pause of that length.</summary>
    public TimeSpan shift { get; set; }

    /// <summary>Sets the device's clock wrong, for tests of what must not heed it. No time passes by that.</summary>
    public TimeSpan wrongBy { get; set; }

    /// <summary>Whether frames may be of 1/30 s whatever the game asks for, since no more pictures are shown.</summary>
    internal bool isCoarse { get; set; }

    internal int frameRate => isCoarse ? 30 : _frameRate;

    internal bool isWallClock { get; init; }

    /// <summary>A past moment that stands in for the present, while the game is told of a pause that began then.</summary>
    internal (DateTime utc, double passed)? held { get; set; }

    internal void advance()
    {
        frame++;
        realDeltaTime = 1f / frameRate;
        deltaTime = realDeltaTime * timeScale;
        realTime += 1.0 / frameRate;
        time += 1.0 / frameRate * timeScale;
    }

    internal void countPassed()
    {
        var passed = passedTime;
        _missingTime += passed - _countedTime - realDeltaTime;
        _countedTime = passed;
        passedDelta = realDeltaTime;
        if (_missingTime < noticeableGap)
            return;
        passedDelta += (float)_missingTime;
        _missingTime = 0;
    }

    /// <summary>The game was told of this time as a pause.</summary>
    internal void skipPassed() => _countedTime = passedTime;
}
