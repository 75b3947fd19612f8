using System.Diagnostics;
using Velmora.Engine;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Tools.Pictures;

public sealed class FirstBuildTests
{
    [Fact]
    public void a_build_waits_for_another_that_has_begun_in_the_same_clone()
    {
        var root = Path.GetFullPath(Path.Combine(AssetFolder.find().assets, ".."));
        var other = new FileStream(Path.Combine(root, "out", "building"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1,
            FileOptions.DeleteOnClose);
        using var build = Process.Start(new ProcessStartInfo(DotNet.path,
            ["msbuild", Path.Combine(root, "src/desktop/Velmora.csproj"), "-t:AnnounceFirstBuild;CountVersion", "-getProperty:Version"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            // Git then says more than the number of changes.
            Environment = { ["GIT_TRACE"] = "1" },
        })!;
        using (other)
        {
            Assert.StartsWith("Another command is building the game.", build.StandardError.ReadLine());
            Assert.False(build.WaitForExit(1000), "it has not waited");
        }
        var version = build.StandardOutput.ReadToEnd();
        build.WaitForExit();
        Assert.Equal(0, build.ExitCode);
        Assert.Matches(@"^1\.0\.\d+\s*$", version);
    }
}
