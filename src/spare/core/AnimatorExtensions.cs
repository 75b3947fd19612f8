namespace Velmora.Spare.Core;

public static class AnimatorExtensions
{
    public static bool ContainsParam(this Animator animator, string paramName) => animator.hasParameter(paramName);

    /// <summary>Sets a trigger if the animator is there, plays and knows it.</summary>
    public static void SetTriggerSafely(this Animator? animator, string triggerName)
    {
        if (exists(animator) && animator is { isActiveAndEnabled: true, isInitialized: true } && animator.hasParameter(triggerName))
            animator.setTrigger(triggerName);
    }
}
