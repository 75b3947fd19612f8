using System.Globalization;
using System.Text.Json;

namespace Velmora.Engine;

/// <summary>
/// Small values by name that outlive the game: numbers and texts. Changes reach the
/// disk at <see cref="save"/> and <see cref="saveSoon"/>, at a pause and at the end.
/// </summary>
public sealed class StoredSettings
{
    internal const string FILE = "settings.json";

    private readonly string? _path;
    private readonly Dictionary<string, string> _values = [];
    private readonly Lock _writing = new();
    private volatile bool _isChanged;
    private int _lastBegun;
    private int _lastWritten;
    private bool _isClosed;

    /// <summary>Reads those of a game that isn't running, from its data folder.</summary>
    public static StoredSettings read(string folder) => new(Path.Combine(folder, FILE));

    internal StoredSettings(string? path)
    {
        _path = path;
        if (path == null || !File.Exists(path))
            return;
        try
        {
            parse(AtomicFile.read(path));
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            _values.Clear();
            Log.error($"The stored settings can't be read and start anew; the old file is kept beside them: {e.Message}");
            try
            {
                File.Copy(path, path + ".unreadable", true);
            }
            catch (Exception copyError) when (copyError is IOException or UnauthorizedAccessException)
            {
                Log.error("It could not be kept: " + copyError.Message);
            }
        }
    }

    /// <summary>Whether a value was stored under the name.</summary>
    public bool has(string name) => _values.ContainsKey(name);

    /// <summary>A stored whole number, or the fallback.</summary>
    public int getInt(string name, int fallback = 0) =>
        _values.TryGetValue(name, out var text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    /// <summary>A stored number, or the fallback.</summary>
    public float getFloat(string name, float fallback = 0) =>
        _values.TryGetValue(name, out var text) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    /// <summary>A stored text, or the fallback.</summary>
    public string getText(string name, string fallback = "") => _values.GetValueOrDefault(name, fallback);

    /// <summary>Stores a whole number.</summary>
    public void setInt(string name, int value) => setText(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Stores a number.</summary>
    public void setFloat(string name, float value) => setText(name, value.ToString("R", CultureInfo.InvariantCulture));

    /// <summary>Stores a text.</summary>
    public void setText(string name, string value)
    {
        if (_values.TryGetValue(name, out var old) && old == value)
            return;
        _values[name] = value;
        _isChanged = true;
    }

    /// <summary>Forgets one value.</summary>
    public void delete(string name) => _isChanged |= _values.Remove(name);

    /// <summary>Forgets all values.</summary>
    public void deleteAll()
    {
        _isChanged |= _values.Count > 0;
        _values.Clear();
    }

    /// <summary>Writes changes to the disk now. For what must be there before anything else is written.</summary>
    public void save()
    {
        if (_path == null)
            return;
        lock (_writing)
            if (_isChanged || _lastWritten != _lastBegun)
                write(take(), ++_lastBegun);
    }

    /// <summary>
    /// Writes changes to the disk beside the frames, since a disk may take its time. A game that is killed in the same moment may
    /// lose them.
    /// </summary>
    public void saveSoon()
    {
        if (!_isChanged || _path == null)
            return;
        var (content, turn) = (take(), ++_lastBegun);
        World.current.loop.onWorker(() => write(content, turn)).forget();
    }

    /// <summary>Lets no worker write on after the end of the game.</summary>
    internal void close()
    {
        lock (_writing)
            _isClosed = true;
    }

    // A serializer looks at types first, and each start would wait for that.
    private void parse(byte[] content)
    {
        using var json = JsonDocument.Parse(content);
        if (json.RootElement.ValueKind != JsonValueKind.Null)
            foreach (var value in json.RootElement.EnumerateObject())
                _values[value.Name] = value.Value.GetString() ?? "";
    }

    private byte[] take()
    {
        _isChanged = false;
        using var content = new MemoryStream();
        using (var json = new Utf8JsonWriter(content))
        {
            json.WriteStartObject();
            foreach (var (name, value) in _values)
                json.WriteString(name, value);
            json.WriteEndObject();
        }
        return content.ToArray();
    }

    private void write(byte[] content, int turn)
    {
        lock (_writing)
        {
            // A slow worker must not put its older content over what has been written meanwhile.
            if (_isClosed || turn < _lastWritten)
                return;
            try
            {
                AtomicFile.write(_path!, content, ownerOnly: true);
                _lastWritten = turn;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                _isChanged = true;
                Log.error("The settings could not be stored: " + e.Message);
            }
        }
    }
}
