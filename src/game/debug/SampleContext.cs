using System.Globalization;
using System.Numerics;
using Velmora.Game.Account.Social;
using Velmora.Game.Economy.Purchases;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Binding.Images;

namespace Velmora.Game.Debug;

/// <summary>
/// A context whose values stand in the screen itself, so that bound views can be seen and tried without the feature behind them.
/// </summary>
public sealed class SampleContext : Component
{
    private readonly DataContext _context = new();
    private readonly DataListContext _rows = new();

    [Field] private string contextName = "sample";

    /// <summary>
    /// Each as "name=value": flags, numbers, "0.5 0.5" for a place, colours, paths
    /// of pictures, texts, or several texts as in "a|b".
    /// </summary>
    [Field] private List<string> values = [];

    /// <summary>The names of events that views answer.</summary>
    [Field] private List<string> events = [];

    /// <summary>How many items the list "rows" has.</summary>
    [Field] private int rows;

    /// <summary>Stores a value, given as "name=value".</summary>
    public void set(string value)
    {
        var at = value.IndexOf('=');
        _context[value[..at]] = read(value[(at + 1)..]);
    }

    /// <summary>Turns a flag round.</summary>
    public void toggle(string flag) => _context[flag] = _context[flag] is not true;

    /// <summary>Goes on to the next number, and from the last to 0.</summary>
    public void next(string number) => _context[number] = ((int)_context[number]! + 1) % 3;

    /// <summary>Raises an event.</summary>
    public void raise(string name) => ((SceneEvent)_context[name]!).invoke();

    /// <summary>Asks an element about itself and writes the answer into "told".</summary>
    public void ask(string getter) => _context["told"] = $"{(_context[getter] as Delegate)?.DynamicInvoke()}";

    /// <summary>Adds an item to the list.</summary>
    public void addRow() => _rows.Add(row(_rows.Count));

    /// <summary>Takes the first item out of the list.</summary>
    public void removeRow()
    {
        if (_rows.Count > 0)
            _rows.Remove(_rows[0]);
    }

    /// <inheritdoc/>
    protected override void onCreated()
    {
        foreach (var name in events)
            _context[name] = new SceneEvent();
        _context["told"] = "nothing yet";
        _context["tell"] = (Action<object?>)(value => _context["told"] = Convert.ToString(value, CultureInfo.InvariantCulture));
        _context["counted"] = 0;
        _context["count"] = (Action)(() => _context["counted"] = (int)_context["counted"]! + 1);
        _context["gifts"] = new List<GiftIconData> { new(true, 0), new(true, 1) };
        _context["reward"] = new RewardItemData(1, 12);
        _context["avatar"] = new Avatar();
        _context["notEnough"] = true;
        _context.registerContext("notEnough", new NotEnoughMessageContext { title = "Required", message = "120" });
        values.ForEach(set);
        _rows.AddRange(Enumerable.Range(0, rows).Select(row), false);
        _context.registerContext("rows", _rows);
        Model.instance.registerContext(contextName, _context);
    }

    private static DataContext row(int index) => new()
    {
        ["number"] = index + 1,
        ["order"] = index * 7 % 10,
        ["type"] = index % 3 == 2 ? "long" : "short",
        ["isMine"] = index == 6,
        ["title"] = index % 3 == 2 ? "A row with more to say, and so a longer one than its neighbours have to be" : "A row",
    };

    private static object read(string text)
    {
        if (bool.TryParse(text, out var flag))
            return flag;
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var whole))
            return whole;
        if (float.TryParse(text, CultureInfo.InvariantCulture, out var number))
            return number;
        if (text.StartsWith('#') && Color.tryParse(text, out var color))
            return color;
        var parts = text.Split(' ')
            .Select(static x => float.TryParse(x, CultureInfo.InvariantCulture, out var part) ? part : float.NaN).ToArray();
        if (parts.Length is 2 or 3 && !parts.Contains(float.NaN))
            return parts.Length == 2 ? new Vector2(parts[0], parts[1]) : new Vector3(parts[0], parts[1], parts[2]);
        if (text.Contains('|'))
            return text.Split('|');
        return text.Contains('/') && Resources.load<Sprite>(text) is { } picture ? picture : text;
    }

    private sealed class Avatar : IAvatarProvider
    {
        public void getAvatar(Action<Sprite> callback)
        {
            if (Resources.load<Sprite>("Textures/UI/UILibrary/Avatars/avatar_developer") is { } picture)
                callback(picture);
        }
    }
}
