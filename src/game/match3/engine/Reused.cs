namespace Velmora.Game.Match3.Engine;

/// <summary>The results of a search that runs again and again: each run gets the objects of the run before.</summary>
internal sealed class Reused<T> where T : new()
{
    private readonly List<T> _made = [];
    private int _taken;

    /// <summary>One that this run doesn't use yet, as its last user left it.</summary>
    public T take()
    {
        if (_taken == _made.Count)
            _made.Add(new T());
        return _made[_taken++];
    }

    /// <summary>The next run begins.</summary>
    public void takeBackAll() => _taken = 0;
}
