using System.Numerics;

namespace Velmora.Game.Debug;

/// <summary>Shows testers the log when they draw circles on the screen.</summary>
public sealed class Reporter : Component
{
    private const int MOST_LINES = 50;
    private const int MOST_OVER = 20;
    private const float SMALLEST_STEP = 12;

    private readonly List<(string text, LogKind kind)> _logs = [];

    [Field] private SceneObject? _console;
    [Field] private Label? _text;

    private LogFilter _filter = LogFilter.All;
    private Vector2 _lastPoint;
    private float _lastAngle;
    private float _turned;

    /// <summary>How many circles open it.</summary>
    [Field] public int numOfCircleToShow { get; set; } = 2;

    public void showLogs() => show(LogFilter.Logs);

    public void showWarnings() => show(LogFilter.Warnings);

    public void showErrors() => show(LogFilter.Errors);

    public void showAll() => show(LogFilter.All);

    protected override void onCreated() => sceneObject.survivesSceneChange = true;

    protected override void onEnabled() => World.current.log.onLogged += add;

    protected override void onDisabled() => World.current.log.onLogged -= add;

    protected override void onFrame()
    {
        if (RawInput.current.fingers.Count != 1)
        {
            _turned = 0;
            return;
        }
        var point = RawInput.current.fingers[0].position;
        var step = point - _lastPoint;
        if (step.Length() < SMALLEST_STEP)
            return;
        var angle = MathF.Atan2(step.Y, step.X);
        _turned += MathF.IEEERemainder(angle - _lastAngle, 2 * MathF.PI);
        (_lastPoint, _lastAngle) = (point, angle);
        if (MathF.Abs(_turned) < numOfCircleToShow * 2 * MathF.PI)
            return;
        _turned = 0;
        _console?.setActive(true);
        write();
    }

    private void add(string message, string stackTrace, LogKind kind)
    {
        if (_logs.Count > MOST_LINES + MOST_OVER)
            _logs.RemoveRange(0, _logs.Count - MOST_LINES + 1);
        _logs.Add((isError(kind) ? message + "\n" + stackTrace : message, kind));
        write();
    }

    private void show(LogFilter filter)
    {
        _filter = filter;
        write();
    }

    private void write()
    {
        if (_text != null && _console is { isActive: true })
            _text.text = string.Join('\n', _logs.Where(isShown).Select(static line => $"<color={colorOf(line.kind)}>{line.text.Replace('<', '(')}</color>"));
    }

    private bool isShown((string text, LogKind kind) line) => _filter switch
    {
        LogFilter.Logs => line.kind is LogKind.Info or LogKind.Assert,
        LogFilter.Warnings => line.kind == LogKind.Warning,
        LogFilter.Errors => isError(line.kind),
        _ => true,
    };

    private static bool isError(LogKind kind) => kind is LogKind.Error or LogKind.Exception;

    private static string colorOf(LogKind kind) => isError(kind) ? "red" : kind == LogKind.Warning ? "yellow" : "white";

    private enum LogFilter { Logs, Warnings, Errors, All }
}
