namespace Velmora.Engine;

/// <summary>The text that was last copied: the system's with a window, the game's own without.</summary>
public sealed class Clipboard
{
    private static readonly Shared<Clipboard> _current = new(static () => new Clipboard());

    private string _own = "";
    private Func<string>? _read;
    private Action<string>? _write;

    private Clipboard() { }

    /// <summary>The clipboard of the running game.</summary>
    public static Clipboard current => _current.value;

    /// <summary>The copied text; empty when there is none.</summary>
    public string text
    {
        get => _read?.Invoke() ?? _own;
        set
        {
            _own = value;
            _write?.Invoke(value);
        }
    }

    /// <summary>Joins it with that of the system.</summary>
    internal void connect(Func<string> read, Action<string> write)
    {
        _read = read;
        _write = write;
    }
}
