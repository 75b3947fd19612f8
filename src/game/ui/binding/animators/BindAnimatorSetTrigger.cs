namespace Velmora.Game.Ui.Binding.Animators;

/// <summary>Sets the trigger of the animator that a value names. While the object is off, the last one waits until it is on.</summary>
public sealed class BindAnimatorSetTrigger : BindValue<string>
{
    [Field] private bool _resetAllTriggers;

    /// <summary>What it sets for a name that the animator doesn't have.</summary>
    [Field] private string _otherwise = "";

    private string _deferred = "";

    /// <inheritdoc/>
    protected override void show(string value)
    {
        if (value.Length == 0 || get<Animator>() is not { } animator)
            return;
        if (_otherwise.Length > 0 && !animator.hasParameter(value))
            value = _otherwise;
        if (_resetAllTriggers)
            foreach (var parameter in animator.parameters)
                if (parameter.kind == ParameterKind.Trigger)
                    animator.resetTrigger(parameter.name);
        var isReady = sceneObject.isActive && animator.isInitialized;
        _deferred = isReady ? "" : value;
        if (isReady)
            animator.setTrigger(value);
    }

    /// <inheritdoc/>
    protected override void onFrame()
    {
        if (_deferred.Length == 0 || get<Animator>() is not { isInitialized: true } animator)
            return;
        animator.setTrigger(_deferred);
        _deferred = "";
    }
}
