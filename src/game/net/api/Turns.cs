namespace Velmora.Game.Net.Api;

/// <summary>Runs operations one after another. Each is handed the call with which it says that it has ended.</summary>
internal sealed class Turns
{
    private readonly Queue<Action<Action>> _waiting = new();
    private bool _isBusy;

    public void run(Action<Action> operation)
    {
        _waiting.Enqueue(operation);
        startNext();
    }

    private void startNext()
    {
        if (_isBusy || !_waiting.TryDequeue(out var operation))
            return;
        _isBusy = true;
        var hasEnded = false;
        operation(() =>
        {
            if (hasEnded)
                return;
            hasEnded = true;
            _isBusy = false;
            startNext();
        });
    }
}
