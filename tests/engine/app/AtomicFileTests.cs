using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.App;

public sealed class AtomicFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>Nothing can be renamed over a folder, which here stands for a file that somebody else holds.</summary>
    [Fact]
    public void a_file_that_is_busy_for_a_moment_is_written_all_the_same()
    {
        var file = Path.Combine(_folder, "save");
        Directory.CreateDirectory(file);
        using var free = new Timer(_ => Directory.Delete(file), null, 300, Timeout.Infinite);
        AtomicFile.write(file, "new");
        Assert.Equal("new", File.ReadAllText(file));
        Assert.Single(Directory.GetFiles(_folder));
    }

    [Theory]
    [InlineData(false, 900, 4000)]
    [InlineData(true, 0, 500)]
    public void one_that_stays_busy_is_given_up_after_a_second_and_between_frames_at_once(bool isFrame, double least, double most)
    {
        using var world = isFrame ? new World() : null;
        var file = Path.Combine(_folder, "save");
        Directory.CreateDirectory(file);
        var spent = Quickest.of(most, () => Assert.ThrowsAny<Exception>(() => AtomicFile.write(file, "new")));
        Assert.InRange(spent, least, most);
        Assert.Empty(Directory.GetFiles(_folder));
    }

    /// <summary>What isn't there at all is waited for by nobody.</summary>
    [Fact]
    public void a_busy_file_is_read_a_moment_later_and_a_missing_one_is_missed_at_once()
    {
        var file = Path.Combine(_folder, "save");
        File.WriteAllText(file, "kept");
        var held = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        using (new Timer(_ => held.Dispose(), null, 300, Timeout.Infinite))
            Assert.Equal("kept", AtomicFile.readText(file));
        Assert.InRange(Quickest.of(500, () => Assert.Throws<FileNotFoundException>(() => AtomicFile.read(file + "2"))), 0, 500);
    }
}
