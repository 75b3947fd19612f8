/*
 * Holds what LayerPlayer needs to run one state; a missing clip counts as length 0 and has no
 * events or clip names.
 */
namespace Velmora.Engine;

/// <summary>A state and the clip that it plays.</summary>
internal sealed class AnimatorState(string name, AnimationClip? clip, float speed)
{
    internal string name { get; } = name;
    internal AnimationClip? clip { get; } = clip;
    internal float speed { get; } = speed;
    internal AnimatorTransition[] transitions { get; set; } = [];
    internal string[] clipNames { get; } = clip == null ? [] : [clip.name];
    internal float length => clip?.length ?? 0;

    /// <summary>
    /// Compares exact, case-sensitive names; without a clip the answer is false.
    /// </summary>
    internal bool calls(string method)
    {
        foreach (var call in clip?.events ?? [])
            if (call.method == method)
                return true;
        return false;
    }
}
