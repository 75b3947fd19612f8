using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Rooms;

/// <summary>Makes pictures of other shapes from a built one.</summary>
internal static class Cutting
{
    /// <summary>The file of as much of a picture's middle as has the wanted shape.</summary>
    public static byte[] middleOf(string file, int width, int height, bool asJpeg, float blur = 0)
    {
        using var whole = SKImage.FromEncodedData(file);
        using var cut = new Texture(width, height);
        using (var canvas = new SKCanvas(cut.pixels))
        {
            var scale = Math.Min((float)whole.Width / width, (float)whole.Height / height);
            var part = SKRect.Create((whole.Width - width * scale) / 2, (whole.Height - height * scale) / 2, width * scale, height * scale);
            using var paint = new SKPaint
            {
                ImageFilter =
                blur > 0 ? SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp, null, SKRect.Create(width, height)) : null
            };
            canvas.DrawImage(whole, part, SKRect.Create(width, height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        }
        return asJpeg ? cut.toJpeg(92) : cut.toPng();
    }
}
