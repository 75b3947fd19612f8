/*
 * Checks the picture index from both ends: a small one built in memory is written to bytes and
 * read back, whole and cut short, and the built one from the asset folder is asked for atlases,
 * measures and pixels. The tests on the built index need those assets to be there, since names and
 * numbers are compared with real pictures.
 */
using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.Pictures;

public class PictureIndexTests
{
    [Fact]
    public void what_is_written_is_read_again()
    {
        // Rows begin on a whole byte, so 9 columns take two bytes and two rows take four. The
        // highest bit is the leftmost column: set are column 0 of the first row and column 8 of
        // the second.
        var mask = new HitMask(9, 2, new byte[] { 0b1000_0000, 0, 0, 0b1000_0000 });
        var picture = new PictureInfo
        {
            path = "Textures/ä/one two", width = 90, height = 20, pixelsPerUnit = 128, pivot = new(0.5f, 0.06f), slice = new(1, 2, 3, 4),
            margins = new(5, 6, 7, 8),
            repeatsEdge = true, offset = new(-0.375f, 0.375f), anchors = [new(0.1f, 0.2f), new(0.3f, 0.4f)], hitMask = mask,
            notes = new Dictionary<string, string> { ["mood"] = "proud" },
        };
        var plain = new PictureInfo { path = "Textures/b", width = 1, height = 2 };

        var index = PictureIndexFormat.read(PictureIndexFormat.write(new PictureIndex([plain, picture])));

        var read = index.find(picture.path)!;
        // Records compare collections by reference, and the read ones are new objects. They are
        // therefore made equal on both sides here and compared by content below.
        Assert.Equal(picture with { anchors = [], hitMask = null, notes = plain.notes },
            read with { anchors = [], hitMask = null, notes = plain.notes });
        Assert.Equal(picture.anchors, read.anchors);
        Assert.Equal("proud", read.notes["mood"]);
        Assert.Null(index.find(plain.path)!.hitMask);
        // Y counts upwards, so 0.99 falls into the first row. An X of exactly 1 still belongs to
        // the last column, while 1.01 is outside and gives false.
        Assert.True(read.hitMask!.contains(0.01f, 0.99f));
        Assert.True(read.hitMask.contains(1, 0));
        Assert.False(read.hitMask.contains(0.01f, 0.01f));
        Assert.False(read.hitMask.contains(1.01f, 0));
    }

    [Fact]
    public void a_damaged_file_is_told_as_such()
    {
        var bytes = PictureIndexFormat.write(
            new PictureIndex([new PictureInfo { path = "a/b", width = 8, height = 8, hitMask = new HitMask(8, 2, new byte[2]) }]));
        // Cuts the data at each possible length, from nothing to one byte short. Throws wants
        // exactly this type, so an error about a stream's end or an index would not pass.
        for (var length = 0; length < bytes.Length; length++)
            Assert.Throws<InvalidDataException>(() => PictureIndexFormat.read(bytes[..length]));
    }

    [Fact]
    public void an_atlas_is_a_folder_and_its_guests_in_order_of_name()
    {
        var index = PictureIndex.load(AssetFolder.find().pictureIndex);

        Assert.True(index.tryGetAtlas("Textures/GameField/Cells/Modifiers/pencil_atlas", out var pencils));
        Assert.Equal(["pencil_0", "pencil_1", "pencil_2", "pencil_3", "pencil_4", "pencil_5"], pencils.Select(x => x.name));
        Assert.True(index.tryGetAtlas("Textures/GameField/Atlases/Entities", out var entities));
        // The atlas may hold more than these four, and their order is not looked at.
        Assert.Superset(new HashSet<string> { "cell_back", "line", "entity_11", "entity_610" }, entities.Select(x => x.name).ToHashSet());
        Assert.False(index.tryGetAtlas("Textures/GameField/Nowhere", out _));
    }

    [Fact]
    public void built_pictures_say_what_their_sources_say_and_have_both_sizes()
    {
        var folder = AssetFolder.find();
        var index = PictureIndex.load(folder.pictureIndex);
        var gem = index.find("Textures/GameField/Entities/entity_11")!;
        var button = index.find("Textures/UI/UILibrary/Buttons/button_green")!;

        Assert.Equal(Vector2.One, gem.size);
        Assert.Equal(108, button.pixelsPerUnit);
        Assert.Equal(new Insets(48, 46, 48, 54), button.slice);
        var reader = new PictureReader(folder.pictures);
        foreach (var scale in new[] { 1, 2 })
        {
            // The picture's own measures stay the same for both scales; only the pixels double,
            // from 128 to 256 a side. The corner must be clear and the middle solid.
            using var pixels = reader.read(gem, scale)!;
            Assert.Equal((128 * scale, 128 * scale), (pixels.Width, pixels.Height));
            Assert.Equal(0, pixels.GetPixel(0, 0).Alpha);
            Assert.Equal(255, pixels.GetPixel(64 * scale, 64 * scale).Alpha);
        }
        Assert.Null(reader.read(gem with { path = "Textures/none" }, 1));
    }
}
