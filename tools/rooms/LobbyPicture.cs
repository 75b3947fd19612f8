using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Rooms;

/// <summary>The finished room as it is seen from the garden, through the open front of the house.</summary>
internal sealed class LobbyPicture(RoomSource room, RoomSources sources)
{
    /// <summary>She sits in the garden then, and can't be in both places.</summary>
    private const string CAT = "cat";

    /// <summary>From the back to the front.</summary>
    private IEnumerable<RoomSource.Picture> parts => room.always
        .Concat(room.things.Where(static thing => thing.name != CAT).SelectMany(static thing => thing.variants[0].pictures))
        .OrderBy(static picture => picture.order);

    public string state => string.Join('\n', parts.Select(part => $"{part.x} {part.y} {RoomBuild.stateOf(fileOf(part))}"));

    /// <summary>The middle of the room as a JPEG file.</summary>
    public byte[] draw(int width, int height)
    {
        using var picture = new Texture(width, height);
        using (var canvas = new SKCanvas(picture.pixels))
        {
            canvas.Translate((width - room.size[0]) / 2f, (height - room.size[1]) / 2f);
            foreach (var part in parts)
            {
                var info = sources.find(room, part.picture)!;
                using var image = SKImage.FromEncodedData(fileOf(part));
                canvas.DrawImage(image, SKRect.Create(part.x - info.pivot.X * info.width, part.y - (1 - info.pivot.Y) * info.height,
                    info.width, info.height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        }
        return picture.toJpeg(92);
    }

    private string fileOf(RoomSource.Picture part) => sources.fileOf(sources.find(room, part.picture)!, 2);
}
