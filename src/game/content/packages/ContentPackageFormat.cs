using System.IO.Compression;
using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Content.Packages;

/// <summary>
/// The file of a package: a zip archive with a head that names the package, and its assets by resource path. It holds
/// descriptions, texts, pictures and sounds, and nothing that could be run.
/// </summary>
public static class ContentPackageFormat
{
    private const string HEAD = "package.json";
    private const int VERSION = 1;
    private const int MAX_FILES = 10_000;
    private const long MAX_BYTES = 512 << 20;
    private const long LARGEST_GUESS = 8 << 20;

    private static readonly string[] _extensions = [".xml", ".json", ".txt", ".png", ".jpg", ".ogg", ".wav", ".bin"];

    /// <summary>Reads a package whole. Anything that is not one raises an <see cref="InvalidDataException"/>.</summary>
    public static ContentPackage read(byte[] bytes)
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(bytes, false), ZipArchiveMode.Read);
            if (archive.Entries.Count > MAX_FILES)
                throw new InvalidDataException("The package holds too many files.");
            var left = MAX_BYTES;
            var files = new Dictionary<string, byte[]>(StringComparer.OrdinalIgnoreCase);
            foreach (var entry in archive.Entries)
                if (!files.TryAdd(entry.FullName, unpack(entry, ref left)))
                    throw new InvalidDataException($"The package holds {entry.FullName} twice.");
            if (!files.Remove(HEAD, out var head))
                throw new InvalidDataException("The package has no head.");
            var name = readHead(head).name;
            foreach (var path in files.Keys)
                check(path, name);
            return new ContentPackage(name, new Dictionary<string, byte[]>(files, StringComparer.Ordinal));
        }
        catch (Exception error) when (error is JsonException
            or IOException or NotSupportedException or ArgumentException or OverflowException)
        {
            throw new InvalidDataException("The package can't be read: " + error.Message, error);
        }
    }

    /// <summary>Writes a package. Paths are resource paths with their extension, all below the name.</summary>
    public static byte[] write(string name, IEnumerable<KeyValuePair<string, byte[]>> files)
    {
        using var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, true))
        {
            add(archive, HEAD, System.Text.Encoding.UTF8.GetBytes(JsonMapper.write(new Head { name = name, format = VERSION })));
            foreach (var (path, content) in files)
            {
                check(path, name);
                add(archive, path, content);
            }
        }
        return stream.ToArray();
    }

    private static void add(ZipArchive archive, string path, byte[] content)
    {
        var entry = archive.CreateEntry(path, Path.GetExtension(path) is ".png" or ".jpg" or ".ogg"
            ? CompressionLevel.NoCompression
            : CompressionLevel.Optimal);
        // The same assets make the same file, whenever it is built.
        entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var target = entry.Open();
        target.Write(content);
    }

    private static byte[] unpack(ZipArchiveEntry entry, ref long left)
    {
        // The stated size may lie, so what is really unpacked is counted.
        using var source = entry.Open();
        var content = GC.AllocateUninitializedArray<byte>((int)Math.Clamp(entry.Length, 0, LARGEST_GUESS));
        for (var length = 0; ;)
        {
            var read = source.ReadAtLeast(content.AsSpan(length), content.Length - length, throwOnEndOfStream: false);
            length += read;
            left -= read;
            if (left < 0)
                throw new InvalidDataException("The package is too large.");
            var next = length < content.Length ? -1 : source.ReadByte();
            if (next < 0)
            {
                Array.Resize(ref content, length);
                return content;
            }
            Array.Resize(ref content, Math.Max(length * 2, 4096));
            content[length++] = (byte)next;
            left--;
        }
    }

    private static Head readHead(byte[] content)
    {
        var head = JsonMapper.read<Head>(System.Text.Encoding.UTF8.GetString(content));
        if (head.format != VERSION)
            throw new InvalidDataException($"The package has the unknown format {head.format}.");
        if (head.name.Length > 200 || !isPath(head.name))
            throw new InvalidDataException($"The package has no proper name: {head.name}");
        return head;
    }

    private static void check(string path, string name)
    {
        if (!path.StartsWith(name + "/", StringComparison.Ordinal) || !isPath(path))
            throw new InvalidDataException($"{path} does not lie below {name}.");
        if (!_extensions.Contains(Path.GetExtension(path)))
            throw new InvalidDataException($"{path} is of no kind that a package may hold.");
    }

    private static bool isPath(string path) => path.Split('/').All(part =>
        part.Length > 0 && part[0] != '.'
        && part.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.' or ' ' or '@'));

    private sealed class Head
    {
        public string name = "";
        public int format;
    }
}
