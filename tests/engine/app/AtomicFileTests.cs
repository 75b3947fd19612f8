using System.Diagnostics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Engine.App;

public sealed class AtomicFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>Nothing can be renamed over a folder, which here stands for a file that somebody else holds.</summary>
    [Theory]
    [InlineData(false, 300, true)]
    [InlineData(false, 5000, false)]
    [InlineData(true, 5000, false)]
    public void a_busy_file_is_tried_again_for_a_second_but_never_between_frames(bool isFrame, int busy, bool isWritten)
    {
        using var world = isFrame ? new World() : null;
        var file = Path.Combine(_folder, "save");
        Directory.CreateDirectory(file);
        using var free = new Timer(_ => Directory.Delete(file), null, busy, Timeout.Infinite);
        var watch = Stopwatch.StartNew();
        var failure = Record.Exception(() => AtomicFile.write(file, "new"));
        Assert.Equal(isWritten, failure == null);
        Assert.Equal(isWritten ? ["save"] : [], Directory.GetFiles(_folder).Select(Path.GetFileName));
        Assert.InRange(watch.ElapsedMilliseconds, isFrame ? 0 : 300, isFrame ? 500 : 4000);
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
        var watch = Stopwatch.StartNew();
        Assert.Throws<FileNotFoundException>(() => AtomicFile.read(file + "2"));
        Assert.InRange(watch.ElapsedMilliseconds, 0, 500);
    }
}
