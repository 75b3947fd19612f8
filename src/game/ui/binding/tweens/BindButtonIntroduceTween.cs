using Velmora.Game.Core.Ui;

namespace Velmora.Game.Ui.Binding.Tweens;

/// <summary>Brings in a button that the player has just earned.</summary>
public sealed class BindButtonIntroduceTween : BindView
{
    [Field] private string _introduce = "";
    [Field] private string _tweenCompleted = "";
    [Field] private BaseUITween? _introduceTween;
    [Field] private Transform? target;

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        _introduceTween?.playTween(target ?? transform, null, 0);
        answer(_introduce, introduce);
    }

    /// <summary>Shows the button and lets it come in.</summary>
    public void introduce()
    {
        get<BindButtonTween>()?.showImmidiately();
        // The tween alone moves the button.
        var animator = get<Animator>();
        var wasEnabled = animator is { enabled: true };
        if (animator != null)
            animator.enabled = false;
        if (_introduceTween != null)
            _introduceTween.playTween(target ?? transform, complete, BaseUITween.OWN_DURATION);
        else
            complete();

        void complete()
        {
            if (exists(animator))
                animator.enabled = wasEnabled;
            runCommand(_tweenCompleted);
        }
    }
}
