namespace Velmora.Engine;

/// <summary>States of which one is always current. Layers run side by side; where two move the same thing, the later one wins.</summary>
internal sealed record AnimatorLayer(string name, AnimatorState[] states, int start, AnimatorTransition[] fromAny);
