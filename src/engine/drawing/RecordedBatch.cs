using SkiaSharp;

namespace Velmora.Engine;

/// <summary>What one batch sent to be drawn: for measurements.</summary>
internal sealed record RecordedBatch(SKShader? shader, SKBlendMode blend, SKPoint[] places, SKPoint[] points, uint[] colors);
