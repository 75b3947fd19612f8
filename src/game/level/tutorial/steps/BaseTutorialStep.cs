using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Steps;

public abstract class BaseTutorialStep : ITutorialStep
{
    private Action? _onComplete;

    public virtual bool isPossible => true;

    public void assignOnComplete(Action onComplete) => _onComplete += onComplete;

    public void unsignOnComplete(Action onComplete) => _onComplete -= onComplete;

    public virtual void start()
    {
    }

    public virtual void update(float dt)
    {
    }

    public virtual void destroy()
    {
    }

    public virtual List<Cell>? getHighlightedCells() => null;

    public abstract void stepCompleted();

    /// <summary>Tells those who wait for the end, once.</summary>
    protected void complete()
    {
        var listeners = _onComplete;
        _onComplete = null;
        listeners?.Invoke();
    }
}
