using System.Formats.Nrbf;
using System.Text;

namespace Velmora.Game.Core.Binary;

/// <summary>
/// One text as a stream in the MS-NRBF format, in which cached configurations and level files are kept: a header, one
/// string record, an end record.
/// </summary>
public static class BinaryText
{
    private const int MAX_BYTES = 64 << 20;
    private const int OBJECT_ID = 1;

    /// <summary>Writes the text to the stream and leaves it open.</summary>
    public static void write(Stream stream, string text)
    {
        using var writer = new BinaryWriter(stream, new UTF8Encoding(false), true);
        writer.Write((byte)SerializationRecordType.SerializedStreamHeader);
        writer.Write(OBJECT_ID);
        writer.Write(-1);
        writer.Write(1);
        writer.Write(0);
        writer.Write((byte)SerializationRecordType.BinaryObjectString);
        writer.Write(OBJECT_ID);
        writer.Write(text);
        writer.Write((byte)SerializationRecordType.MessageEnd);
    }

    /// <summary>The text as the bytes of such a stream.</summary>
    public static byte[] toBytes(string text)
    {
        using var stream = new MemoryStream();
        write(stream, text);
        return stream.ToArray();
    }

    /// <summary>
    /// Reads the text of a stream. Anything else than one whole text, or a text too large to be one of ours, raises an
    /// <see cref="InvalidDataException"/>.
    /// </summary>
    public static string read(Stream stream)
    {
        if (stream.CanSeek && stream.Length - stream.Position > MAX_BYTES)
            throw new InvalidDataException("The stored text is too large.");
        try
        {
            return NrbfDecoder.Decode(stream, leaveOpen: true) is PrimitiveTypeRecord<string> record
                ? record.Value
                : throw new InvalidDataException("The stored record is not a text.");
        }
        catch (Exception error) when (error is not InvalidDataException and not OutOfMemoryException)
        {
            throw new InvalidDataException("The stored text cannot be read: " + error.Message, error);
        }
    }

    /// <summary>Reads the text from the bytes of such a stream.</summary>
    public static string read(byte[] bytes)
    {
        using var stream = new MemoryStream(bytes, false);
        return read(stream);
    }
}
