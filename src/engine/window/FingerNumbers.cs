namespace Velmora.Engine;

/// <summary>Gives each finger on the glass a small number, the mouse included, from 0 up.</summary>
internal sealed class FingerNumbers
{
    internal const ulong mouse = ulong.MaxValue;

    private readonly List<ulong?> _taken = [];

    internal int begin(ulong finger)
    {
        if (find(finger) is var known and >= 0)
            return known;
        var free = _taken.IndexOf(null);
        if (free < 0)
        {
            free = _taken.Count;
            _taken.Add(null);
        }
        _taken[free] = finger;
        return free;
    }

    /// <summary>Its number, or -1 for a finger that isn't down.</summary>
    internal int find(ulong finger) => _taken.IndexOf(finger);

    internal int end(ulong finger)
    {
        var number = find(finger);
        if (number >= 0)
            _taken[number] = null;
        return number;
    }

    internal IEnumerable<int> endAll()
    {
        for (var i = 0; i < _taken.Count; i++)
            if (_taken[i] != null)
            {
                _taken[i] = null;
                yield return i;
            }
    }
}
