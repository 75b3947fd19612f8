/*
 * Runs the picture build on small SVG sources in a temporary folder and checks the index, the
 * warnings, the PNG files and single pixels. A test writes its sources with write, draws them with
 * build and examines the index, which is read back from disk. The builds of one test share the
 * folders for sources, output and cache, so a second build meets what the first one left behind.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Pictures;
using Xunit;

namespace Velmora.Tests.Tools.Pictures;

public sealed class PictureBuildTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test and disposes it afterwards, so the folder and the
    /// log start empty every time.
    /// </summary>
    private readonly string _root = Directory.CreateTempSubdirectory("velmora").FullName;

    private readonly StringWriter _log = new();

    private string assets => Path.Combine(_root, "assets");

    private string output => Path.Combine(_root, "pictures");

    public void Dispose() => Directory.Delete(_root, recursive: true);

    [Fact]
    public void a_picture_is_measured_as_it_looks()
    {
        // SVG counts y downwards, the picture upwards: the pivot's 1 becomes 0, the anchors' 0 and
        // .5 become 1 and 0.5, while data-at stays as written. The rect covers x 32 to 48 and y 8
        // to 32 of 64 by 32, which leaves margins of 32, 8, 16 and 0.
        write("Textures/GameField/a",
            """viewBox="0 0 64 32" data-pivot=".25 1" data-anchor="0 0 1 .5" data-at="0.5 -0.5" data-edge="repeat" data-mood="calm" """,
            """<rect x="32" y="8" width="16" height="24"/>""");

        var picture = build().find("Textures/GameField/a")!;

        Assert.Equal((64, 32, 128f), (picture.width, picture.height, picture.pixelsPerUnit));
        Assert.Equal(new Vector2(0.25f, 0), picture.pivot);
        Assert.Equal([new Vector2(0, 1), new Vector2(1, 0.5f)], picture.anchors);
        Assert.Equal(new Vector2(0.5f, -0.5f), picture.offset);
        Assert.True(picture.repeatsEdge);
        Assert.Equal("calm", picture.notes["mood"]);
        Assert.Equal(new Insets(32, 8, 16, 0), picture.margins);
        // The mask takes fractions from the bottom left. (0.6, 0.1) is x 38.4 and y 28.8 in the
        // SVG, inside the rect; height 0.9 is y 3.2, above it, and 0.4 is x 25.6, to its left.
        Assert.True(picture.hitMask!.contains(0.6f, 0.1f));
        Assert.False(picture.hitMask.contains(0.6f, 0.9f));
        Assert.False(picture.hitMask.contains(0.4f, 0.1f));
    }

    [Fact]
    public void a_broken_source_costs_only_its_own_picture()
    {
        write("good", """viewBox="0 0 8 8" """, "<rect width='8' height='8'/>");
        write("badNumber", """viewBox="0 0 8 8" data-slice="1 2 x 4" """, "<rect width='8' height='8'/>");
        File.WriteAllText(Path.Combine(assets, "badXml.svg"), "<svg><rect");
        File.WriteAllText(Path.Combine(assets, "empty.svg"), "");

        Assert.Equal(["good"], build().all.Select(x => x.path));
        foreach (var name in new[] { "badNumber", "badXml", "empty" })
            Assert.Single(_log.ToString().Split('\n'),
                x => x.StartsWith(Path.Combine(assets, name + ".svg") + " : warning ", StringComparison.Ordinal));

        // Once repaired, the source must be drawn by the next build, so its earlier failure may
        // not be remembered as finished work.
        write("badNumber", """viewBox="0 0 8 8" data-slice="1 2 3 4" """, "<rect width='8' height='8'/>");
        Assert.Equal(["badNumber", "good"], build().all.Select(x => x.path));
    }

    /// <summary>On a full disk, the game would be built without some of its pictures.</summary>
    [Fact]
    public void a_picture_that_finds_no_place_ends_the_build()
    {
        write("Textures/a", """viewBox="0 0 8 8" """, "<rect width='8' height='8'/>");
        Directory.CreateDirectory(output);
        // A plain file takes the name of the folder that Textures/a needs, so the PNG can't be
        // written. Once it is deleted, the same build has to succeed.
        File.WriteAllText(Path.Combine(output, "Textures"), "");

        Assert.ThrowsAny<Exception>(build);
        File.Delete(Path.Combine(output, "Textures"));
        Assert.Equal(["Textures/a"], build().all.Select(x => x.path));
    }

    [Fact]
    public void pictures_follow_their_sources()
    {
        write("kept", """viewBox="0 0 8 8" """, "<rect width='8' height='8' fill='#f00'/>");
        write("changed", """viewBox="0 0 8 8" """, "<rect width='8' height='8' fill='#f00'/>");
        write("gone", """viewBox="0 0 8 8" """, "<rect width='8' height='8' fill='#f00'/>");
        Assert.Equal(3, build().all.Count);
        write("changed", """viewBox="0 0 16 8" """, "<rect width='16' height='8' fill='#0f0'/>");
        File.Delete(Path.Combine(assets, "gone.svg"));

        var index = build();

        Assert.Equal(["changed", "kept"], index.all.Select(x => x.path));
        // Each source gives two files, one per scale, and those of the deleted source have to go
        // as well.
        Assert.Equal(["changed.png", "changed@2x.png", "kept.png", "kept@2x.png"],
            Directory.GetFiles(output, "*.png").Select(Path.GetFileName).Order(StringComparer.Ordinal));
        using var changed = new PictureReader(output).read(index.find("changed")!, 2)!;
        // Scale 2 doubles the new width of 16 to 32, and the pixel is opaque green as ARGB, so the
        // old red drawing was really replaced.
        Assert.Equal((32, 0xFF00FF00), (changed.Width, (uint)changed.GetPixel(0, 0)));
        using var kept = new PictureReader(output).read(index.find("kept")!, 1)!;
        Assert.Equal(0xFFFF0000, (uint)kept.GetPixel(0, 0));
    }

    [Fact]
    public void pictures_are_also_drawn_where_the_user_has_no_place_for_a_cache()
    {
        write("a", """viewBox="0 0 8 8" """, "<rect width='8' height='8'/>");
        var file = Path.Combine(_root, "file");
        File.WriteAllText(file, "");
        Directory.CreateDirectory(output);
        // Neither place can hold a cache: the first is no path at all, the second would be a
        // folder inside a plain file.
        foreach (var place in new[] { null, Path.Combine(file, "cache") })
            new PictureBuild(assets, output, PictureCache.open(output, place), _log).run();
        Assert.Equal(["a"], PictureIndex.load(Path.Combine(output, "index.bin")).all.Select(x => x.path));
    }

    private void write(string path, string attributes, string content)
    {
        var file = Path.Combine(assets, path + ".svg");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, $"""<svg xmlns="http://www.w3.org/2000/svg" {attributes}>{content}</svg>""");
    }

    private PictureIndex build()
    {
        Directory.CreateDirectory(output);
        // The synchronized wrapper lets several threads write to the one log without tearing its
        // lines.
        new PictureBuild(assets, output, PictureCache.openIn(Path.Combine(_root, "cache")), TextWriter.Synchronized(_log)).run();
        return PictureIndex.load(Path.Combine(output, "index.bin"));
    }
}
