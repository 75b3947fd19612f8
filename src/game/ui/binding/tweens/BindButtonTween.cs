using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>Moves a button out of view and back when events ask for it, one after the other.</summary>
public sealed class BindButtonTween : BindView
{
    [Field] private string _show = "";
    [Field] private string _hide = "";
    [Field] private string _tweenCompleted = "";
    [Field] private BaseUITween? _showTween;
    [Field] private BaseUITween? _hideTween;
    [Field] private bool _hidden;
    [Field] private Transform? target;

    private readonly Queue<Action> _commandQueue = [];
    private bool _shown = true;
    private bool _tweenIsPlaying;

    /// <summary>Raised after it was shown.</summary>
    [Field] public SceneEvent shown { get; } = new();

    /// <summary>Raised after it was hidden.</summary>
    [Field] public SceneEvent hidden { get; } = new();

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        if (_hidden)
        {
            _shown = false;
            play(_hideTween, 0, hidden.invoke);
        }
        answer(_show, putShowInQueue);
        answer(_hide, putHideInQueue);
    }

    /// <summary>Shows it after what was asked before, unless its object is off.</summary>
    public void putShowInQueue() => put(show);

    /// <summary>Hides it after what was asked before, unless its object is off.</summary>
    public void putHideInQueue() => put(hide);

    /// <summary>Shows it, unless it is shown or moves.</summary>
    public void show() => turn(true, _showTween, shown);

    /// <summary>Hides it, unless it is hidden or moves.</summary>
    public void hide() => turn(false, _hideTween, hidden);

    /// <summary>Shows it at once and forgets what else was asked.</summary>
    public void showImmidiately()
    {
        if (_shown)
            return;
        _commandQueue.Clear();
        _tweenIsPlaying = true;
        _shown = true;
        play(_showTween, 0, () =>
        {
            _tweenIsPlaying = false;
            shown.invoke();
        });
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (!_tweenIsPlaying && _commandQueue.TryDequeue(out var command))
            command();
    }

    private void put(Action command)
    {
        if (sceneObject.activeSelf)
            _commandQueue.Enqueue(command);
    }

    private void turn(bool isShown, BaseUITween? tween, SceneEvent done)
    {
        if (_shown == isShown || _tweenIsPlaying)
            return;
        _tweenIsPlaying = true;
        play(tween, BaseUITween.OWN_DURATION, () =>
        {
            _shown = isShown;
            _tweenIsPlaying = false;
            done.invoke();
            runCommand(_tweenCompleted);
        });
    }

    private void play(BaseUITween? tween, float duration, Action complete)
    {
        if (tween != null)
            tween.playTween(target ?? transform, complete, duration);
        else
            complete();
    }
}
