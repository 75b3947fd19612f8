/*
 * Checks what a game finds on disk if it is killed in the middle of a save. The save is written
 * while KilledGame copies the folder, and the copy stands for what the kill left behind.
 */
using Velmora.Engine;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Tools.Reliability;

public sealed class KilledGameTests
{
    /// <summary>A game that wrote its save in place would come back with half of it.</summary>
    [Theory]
    [InlineData(true, "old content")]
    [InlineData(false, "new c")]
    public async Task aKillInTheMiddleOfAWriteTearsWhatIsWrittenInItsPlace(bool isReplaced, string left)
    {
        var root = Directory.CreateTempSubdirectory("velmora").FullName;
        var (folder, copy) = (Directory.CreateDirectory(Path.Combine(root, "game")).FullName, Path.Combine(root, "killed"));
        var file = Path.Combine(folder, "save");
        await File.WriteAllTextAsync(file, "old content");

        await KilledGame.copyFilesDuring(folder, copy, () =>
        {
            if (isReplaced)
                AtomicFile.write(file, "new content");
            else
                File.WriteAllText(file, "new content");
            return Task.CompletedTask;
        });

        // A write in place is caught at "new c", 5 of 11 characters, with the old text already
        // gone. A replacing write leaves the old save whole and a second file beside it, hence 2
        // files.
        Assert.Equal(left, await File.ReadAllTextAsync(Path.Combine(copy, "save")));
        Assert.Equal(isReplaced ? 2 : 1, Directory.GetFiles(copy).Length);
        Directory.Delete(root, true);
    }
}
