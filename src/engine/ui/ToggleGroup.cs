namespace Velmora.Engine;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether a click on the one that is on turns it off.</summary>
    [Field] public bool allowsNone { get; set; }

    /// <summary>The one that is on, or null.</summary>
    public Toggle? chosen => _toggles.Find(static x => x.isOn);

    internal void add(Toggle toggle)
    {
        if (_toggles.Contains(toggle))
            return;
        _toggles.Add(toggle);
        if (toggle.isOn)
            turnOffOthers(toggle, true);
    }

    internal void remove(Toggle toggle) => _toggles.Remove(toggle);

    internal void turnOffOthers(Toggle chosen, bool tells)
    {
        for (var i = _toggles.Count - 1; i >= 0; i--)
        {
            var other = _toggles[i];
            if (other == chosen)
                continue;
            if (tells)
                other.isOn = false;
            else
                other.setQuietly(false);
        }
    }
}
