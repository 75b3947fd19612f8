using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Desktop;

public sealed class LicenceTests
{
    [Fact]
    public void a_published_game_brings_the_terms_of_all_that_others_wrote()
    {
        var project = Path.Combine(AssetFolder.find().assets, "../src/desktop/Velmora.csproj");
        using var process = Process.Start(new ProcessStartInfo(DotNet.path,
            ["msbuild", project, "-t:ComputeResolvedFilesToPublishList", "-getItem:Licence"])
        { RedirectStandardOutput = true })!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.True(process.ExitCode == 0, output);

        var files = JObject.Parse(output)["Items"]!["Licence"]!.ToDictionary(x => (string)x["RelativePath"]!, x => (string)x["FullPath"]!);
        var packages = File.ReadAllText(files["licences/packages.txt"]).Split("\n\n")[1..]
            .Select(x => x.Trim().Split('\n')).ToDictionary(x => x[0].Split(' ')[0], x => x[^1].Trim());
        Assert.Subset(packages.Keys.ToHashSet(),
            new HashSet<string> { "SkiaSharp", "HarfBuzzSharp", "Newtonsoft.Json", "NVorbis", "SocketIOClient",
                "SQLitePCLRaw.core", "ppy.SDL3-CS" });
        foreach (var (package, terms) in packages)
            Assert.True(
                files.Any(x => x.Key.StartsWith("licences/" + terms, StringComparison.Ordinal) && new FileInfo(x.Value).Length > 500),
                $"{package} comes without {terms}");
        Assert.Contains("licences/Text-LICENCE.txt", files);
        Assert.Contains("licences/FluidR3-LICENCE.txt", files);
    }
}
