using System.Globalization;
using System.Text.Json;

namespace Velmora.Engine;

/// <summary>
/// Small values by name that outlive the game: numbers and texts. Changes reach the
/// disk at <see cref="save"/>, at a pause and at the end.
/// </summary>
public sealed class StoredSettings
{
    private readonly string? _path;
    private readonly Dictionary<string, string> _values = [];
    private bool _isChanged;

    internal StoredSettings(string? path)
    {
        _path = path;
        if (path == null || !File.Exists(path))
            return;
        try
        {
            _values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(path)) ?? [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.error($"The stored settings can't be read and start anew; the old file is kept beside them: {e.Message}");
            try
            {
                File.Copy(path, path + ".unreadable", true);
            }
            catch (IOException copyError)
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

    /// <summary>Writes changes to the disk now.</summary>
    public void save()
    {
        if (!_isChanged || _path == null)
            return;
        try
        {
            AtomicFile.write(_path, JsonSerializer.SerializeToUtf8Bytes(_values), ownerOnly: true);
            _isChanged = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.error("The settings could not be stored: " + e.Message);
        }
    }
}
