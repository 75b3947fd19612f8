namespace Velmora.Engine;

/// <summary>A way to another state, open when all conditions hold and enough of the clip has been seen.</summary>
internal sealed record AnimatorTransition(int to, AnimatorCondition[] conditions, float after, float fade);
