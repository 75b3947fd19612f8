namespace Velmora.Engine;

/// <summary>What one frame in a window has cost the main thread, in milliseconds.</summary>
/// <param name="wall">By the clock on the wall, with all waiting for the GPU, the disk and other programs.</param>
/// <param name="work">The thread's own time on a processor.</param>
/// <param name="drawing">The part of that work which went into drawing.</param>
/// <param name="showing">The part of the drawing which went into handing it to the graphics driver and the display.</param>
public readonly record struct FrameCost(double wall, double work, double drawing, double showing);
