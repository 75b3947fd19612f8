/*
 * Collects log entries while enabled and renders them as coloured text in a label. add stores an
 * entry and marks the text as stale; onAfterFrame rebuilds it at most once a frame, however many
 * entries came in. write filters each entry by the chosen state, colours it and cuts it to length.
 * Entries logged while this is disabled are missed, but those already held stay.
 */
using System.Text;

namespace Velmora.Game.Debug.Logs;

/// <summary>The newest lines of the log in a window. It listens, and shows its window, while it is switched on.</summary>
public sealed class Log : Component
{
    public const string LOG_STATE = "Log";
    public const string WARNING_STATE = "Warnings";
    public const string ERROR_STATE = "Errors";
    public const string ALL_STATES = "All Log";

    private const int LOG_COUNT = 50;
    /// <summary>
    /// How far the list may run over LOG_COUNT before it is trimmed, so that old entries are
    /// removed in batches and not at each new line.
    /// </summary>
    private const int MOST_OVER = 20;

    /// <summary>Of one entry. The page is one picture, and a reply of the server can be longer than any picture.</summary>
    private const int MOST_LETTERS = 500;

    private const string SIMPLE = "<color=white>";
    private const string WARNING = "<color=yellow>";
    private const string ERROR = "<color=red>";
    private const string END_TAG = "</color>";
    private const string END_LINE = "\n";

    private readonly List<LogInfo> _logs = [];

    [Field] private SceneObject? _window;
    [Field] private Label? _text;

    private string _currentLogState = LOG_STATE;
    private bool _isStale = true;

    /// <summary>Chooses which lines show, by one of the four states.</summary>
    public void show(string state) => (_currentLogState, _isStale) = (state, true);

    /// <summary>
    /// Lets the collected lines outlive a change of scene.
    /// </summary>
    protected override void onCreated() => sceneObject.survivesSceneChange = true;

    protected override void onEnabled()
    {
        World.current.log.onLogged += add;
        _window?.setActive(true);
    }

    protected override void onDisabled()
    {
        World.current.log.onLogged -= add;
        _window?.setActive(false);
    }

    protected override void onAfterFrame()
    {
        // While the label is hidden the mark stays set, so the text is built once it shows again.
        if (!_isStale || _text is not { isActiveAndEnabled: true })
            return;
        _isStale = false;
        var text = new StringBuilder();
        foreach (var line in _logs)
            write(text, line);
        _text.text = text.ToString();
    }

    private void add(string message, string stackTrace, LogKind type)
    {
        // At 71 entries this removes the oldest 22, leaving 49, and the new one makes 50.
        if (_logs.Count > LOG_COUNT + MOST_OVER)
            _logs.RemoveRange(0, _logs.Count - LOG_COUNT + 1);
        _logs.Add(new LogInfo(message, stackTrace, type));
        _isStale = true;
    }

    private void write(StringBuilder text, LogInfo line)
    {
        var (state, color) = line.type switch
        {
            LogKind.Error or LogKind.Exception => (ERROR_STATE, ERROR),
            LogKind.Warning => (WARNING_STATE, WARNING),
            _ => (LOG_STATE, SIMPLE),
        };
        // A state shows its own kind only: Warnings leaves out errors, and Log leaves out both.
        // ALL_STATES lets everything through.
        if (_currentLogState != state && _currentLogState != ALL_STATES)
            return;
        // Only errors carry their stack trace, and only if there is one.
        var shown = state == ERROR_STATE && line.stackTrace.Length > 0 ? line.message + END_LINE + line.stackTrace : line.message;
        // The cut is made before the tags are added, so a shortened entry still closes its colour.
        text.Append(color).Append(shown.Length > MOST_LETTERS ? shown[..MOST_LETTERS] + "…" : shown).Append(END_TAG).Append(END_LINE);
    }

    private readonly record struct LogInfo(string message, string stackTrace, LogKind type);
}
