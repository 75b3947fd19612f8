namespace Velmora.Game.Economy.Rewards.Popup;

/// <summary>Callbacks that each run once. One that is added while they run waits for the next time.</summary>
internal sealed class OneTimeListeners
{
    private readonly List<Action> _listeners = [];

    public void add(Action listener)
    {
        if (!_listeners.Contains(listener))
            _listeners.Add(listener);
    }

    public Action[] takeAll()
    {
        var taken = _listeners.ToArray();
        _listeners.Clear();
        return taken;
    }

    /// <summary>One that fails keeps neither the others nor the popup from going on.</summary>
    public void notify()
    {
        foreach (var listener in takeAll())
            callSafely(listener);
    }

    public static void callSafely(Action? listener)
    {
        try
        {
            listener?.Invoke();
        }
        catch (Exception error)
        {
            Log.error($"[{nameof(UniversalRewardPopupController)}] a listener has failed: {error}");
        }
    }
}
