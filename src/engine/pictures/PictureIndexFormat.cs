using System.Numerics;
using System.Text;

namespace Velmora.Engine;

/// <summary>The binary form of the index: read in one go, its hit masks are never copied.</summary>
public static class PictureIndexFormat
{
    /// <summary>Changes with the format, so that old files are made anew.</summary>
    public const int version = 1;

    private const int signature = 0x58444950;

    /// <summary>Writes an index.</summary>
    public static byte[] write(PictureIndex index)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(signature);
        writer.Write(version);
        writer.Write(index.all.Count);
        foreach (var picture in index.all)
            writePicture(writer, picture);
        writer.Write(index.guests.Count);
        foreach (var (atlas, folders) in index.guests)
        {
            writer.Write(atlas);
            writer.Write(folders.Count);
            foreach (var folder in folders)
                writer.Write(folder);
        }
        return stream.ToArray();
    }

    /// <summary>Reads an index; throws <see cref="InvalidDataException"/> for anything else.</summary>
    public static PictureIndex read(byte[] bytes)
    {
        try
        {
            var stream = new MemoryStream(bytes, writable: false);
            var reader = new BinaryReader(stream);
            if (reader.ReadInt32() != signature || reader.ReadInt32() != version)
                throw new InvalidDataException("This is no index of pictures of the present version.");
            var pictures = new PictureInfo[reader.ReadInt32()];
            for (var i = 0; i < pictures.Length; i++)
                pictures[i] = readPicture(reader, bytes);
            var guests = new Dictionary<string, IReadOnlyList<string>>();
            for (var i = reader.ReadInt32(); i > 0; i--)
                guests.Add(reader.ReadString(), readMany(reader, x => x.ReadString()));
            return new PictureIndex(pictures, guests);
        }
        catch (Exception e) when (e is EndOfStreamException
            or ArgumentException or OverflowException or DecoderFallbackException or FormatException)
        {
            throw new InvalidDataException("The index of pictures is damaged.", e);
        }
    }

    private static void writePicture(BinaryWriter writer, PictureInfo picture)
    {
        writer.Write(picture.path);
        writer.Write(picture.width);
        writer.Write(picture.height);
        writer.Write(picture.pixelsPerUnit);
        write(writer, picture.pivot);
        write(writer, picture.slice);
        write(writer, picture.margins);
        writer.Write(picture.repeatsEdge);
        write(writer, picture.offset);
        writer.Write(picture.anchors.Count);
        foreach (var anchor in picture.anchors)
            write(writer, anchor);
        writer.Write(picture.hitMask?.columns ?? 0);
        if (picture.hitMask is { } mask)
        {
            writer.Write(mask.rows);
            writer.Write(mask.bits);
        }
        writer.Write(picture.notes.Count);
        foreach (var (name, text) in picture.notes)
        {
            writer.Write(name);
            writer.Write(text);
        }
    }

    private static PictureInfo readPicture(BinaryReader reader, byte[] bytes) => new()
    {
        path = reader.ReadString(),
        width = reader.ReadInt32(),
        height = reader.ReadInt32(),
        pixelsPerUnit = reader.ReadSingle(),
        pivot = readVector(reader),
        slice = readInsets(reader),
        margins = readInsets(reader),
        repeatsEdge = reader.ReadBoolean(),
        offset = readVector(reader),
        anchors = readMany(reader, readVector),
        hitMask = readMask(reader, bytes),
        notes = readNotes(reader),
    };

    private static HitMask? readMask(BinaryReader reader, byte[] bytes)
    {
        var columns = reader.ReadInt32();
        if (columns == 0)
            return null;
        var rows = reader.ReadInt32();
        var start = (int)reader.BaseStream.Position;
        var length = HitMask.byteCount(columns, rows);
        var mask = new HitMask(columns, rows, bytes.AsMemory(start, length));
        reader.BaseStream.Position = start + length;
        return mask;
    }

    private static IReadOnlyDictionary<string, string> readNotes(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        if (count == 0)
            return PictureInfo.noNotes;
        var notes = new Dictionary<string, string>();
        for (var i = count; i > 0; i--)
            notes.Add(reader.ReadString(), reader.ReadString());
        return notes;
    }

    private static T[] readMany<T>(BinaryReader reader, Func<BinaryReader, T> read)
    {
        var count = reader.ReadInt32();
        if (count == 0)
            return [];
        var items = new T[count];
        for (var i = 0; i < count; i++)
            items[i] = read(reader);
        return items;
    }

    private static void write(BinaryWriter writer, Vector2 vector)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
    }

    private static Vector2 readVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());

    private static void write(BinaryWriter writer, Insets insets)
    {
        writer.Write(insets.left);
        writer.Write(insets.top);
        writer.Write(insets.right);
        writer.Write(insets.bottom);
    }

    private static Insets readInsets(BinaryReader reader) =>
        new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
}
