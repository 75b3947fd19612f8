using System.Diagnostics;
using System.Text;
using Velmora.Engine;

namespace Velmora.Pictures;

/// <summary>Brings the built pictures and their index up to date with the sources.</summary>
internal sealed class PictureBuild(string assets, string output, PictureCache cache, TextWriter log)
{
    private const string atlasFile = "atlas.txt";

    private readonly string _indexFile = Path.Combine(output, "index.bin");
    private readonly string _recordFile = Path.Combine(output, "built.txt");

    internal void run()
    {
        var sources = findSources();
        var state = stateOf(sources);
        var record = BuildRecord.load(_recordFile);
        if (record.state == state && File.Exists(_indexFile))
            return;

        var watch = Stopwatch.StartNew();
        var old = loadOldIndex();
        var built = new (PictureInfo info, string key)?[sources.Count];
        var drawn = 0;
        // Left to itself it takes ever more threads, each with a picture, and a small machine runs out of memory.
        Parallel.For(0, sources.Count, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, i =>
        {
            if (sources[i].Name != atlasFile)
                built[i] = build(sources[i], record, old, ref drawn);
        });

        var good = built.OfType<(PictureInfo info, string key)>().ToArray();
        var keys = good.ToDictionary(x => x.info.path, x => x.key, StringComparer.Ordinal);
        foreach (var gone in record.keys.Keys.Where(x => !keys.ContainsKey(x)))
            foreach (var scale in PictureCache.scales)
                File.Delete(PictureReader.fileOf(output, gone, scale));

        writeWhole(_indexFile, PictureIndexFormat.write(new PictureIndex(good.Select(x => x.info), findGuests(sources))));
        var complete = good.Length == sources.Count(x => x.Name != atlasFile);
        writeWhole(_recordFile, Encoding.UTF8.GetBytes(new BuildRecord(complete ? state : "", keys).ToString()));
        if (drawn == 0)
            return;
        cache.forgetOld();
        log.WriteLine($"Drew {drawn} of {good.Length} pictures in {watch.Elapsed.TotalSeconds:0.0} s");
    }

    private List<FileInfo> findSources() =>
    [
        .. new DirectoryInfo(assets).EnumerateFiles("*", SearchOption.AllDirectories)
            .Where(x => x.Extension == ".svg" || x.Name == atlasFile)
            .OrderBy(x => x.FullName, StringComparer.Ordinal),
    ];

    private string stateOf(List<FileInfo> sources)
    {
        var text = new StringBuilder(SvgDrawing.version);
        foreach (var source in sources)
            text.Append('\n').Append(source.FullName, assets.Length, source.FullName.Length - assets.Length)
                .Append(' ').Append(source.Length).Append(' ').Append(source.LastWriteTimeUtc.Ticks);
        return PictureCache.keyOf(Encoding.UTF8.GetBytes(text.ToString()));
    }

    private PictureIndex loadOldIndex()
    {
        try
        {
            return PictureIndex.load(_indexFile);
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return PictureIndex.empty;
        }
    }

    private (PictureInfo, string)? build(FileInfo file, BuildRecord record, PictureIndex old, ref int drawn)
    {
        var path = pathOf(file.FullName[..^file.Extension.Length]);
        try
        {
            var bytes = File.ReadAllBytes(file.FullName);
            var key = PictureCache.keyOf(bytes, SvgDrawing.version);
            if (record.keys.GetValueOrDefault(path) == key && old.find(path) is { } same
                && PictureCache.scales.All(x => File.Exists(PictureReader.fileOf(output, path, x))))
                return (same, key);

            var info = cache.find(key);
            if (info == null)
            {
                using var drawing = new SvgDrawing(bytes);
                cache.add(key, drawing);
                info = drawing.describe();
                Interlocked.Increment(ref drawn);
            }
            foreach (var scale in PictureCache.scales)
                HardLink.make(cache.fileOf(key, scale), PictureReader.fileOf(output, path, scale));
            var isOnField = path.StartsWith("Textures/GameField/", StringComparison.Ordinal);
            return (info with { path = path, pixelsPerUnit = isOnField ? 128 : PictureInfo.usualPixelsPerUnit }, key);
        }
        // A full disk or a missing library is no fault of the picture, and would leave out one after the other.
        catch (Exception e) when (e is not (IOException or UnauthorizedAccessException or TypeInitializationException or DllNotFoundException))
        {
            log.WriteLine($"{file.FullName} : warning PICTURE: cannot be drawn: {e.Message.ReplaceLineEndings(" ")}");
            return null;
        }
    }

    private Dictionary<string, IReadOnlyList<string>> findGuests(List<FileInfo> sources) => sources
        .Where(x => x.Name == atlasFile)
        .ToDictionary(x => pathOf(x.DirectoryName!),
            x => (IReadOnlyList<string>)[.. File.ReadLines(x.FullName).Select(line => line.Trim()).Where(line => line != "")]);

    private string pathOf(string file) => Path.GetRelativePath(assets, file).Replace('\\', '/');

    private static void writeWhole(string file, byte[] bytes)
    {
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
    }
}
