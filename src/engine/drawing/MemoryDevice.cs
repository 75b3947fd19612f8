using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws into memory: no window and no GPU needed.</summary>
internal sealed class MemoryDevice : DrawDevice
{
    internal override bool canMove => true;

    internal override Page createPage(int width, int height) => new MemoryPage(this, width, height);

    internal override SKSurface createSurface(int width, int height) =>
        SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
}
