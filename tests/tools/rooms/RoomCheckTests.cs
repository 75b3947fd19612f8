/*
 * Checks that mistakes in the sources of a room are found and named. The real porch room serves as
 * the sound example: a test changes its JSON text or its story in memory and looks for the
 * expected problem, while the files stay untouched. The version check works on a small room of its
 * own in a temporary folder.
 */
using System.Xml.Linq;
using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Rooms;
using Xunit;

namespace Velmora.Tests.Tools.Rooms;

public sealed class RoomCheckTests
{
    private static readonly RoomSources _sources = new(AssetFolder.find());

    /// <summary>
    /// Read from disk at each use, so every case starts from the unchanged text.
    /// </summary>
    private static string porch => File.ReadAllText(Path.Combine(_sources.folder.assets, RoomSources.FOLDER, "porch", "room.json"));

    /// <summary>
    /// Each case replaces one piece of the porch's JSON and gives a part of the message that must
    /// follow. The pieces have to match the file to the letter, spaces and line breaks included.
    /// </summary>
    [Theory]
    [InlineData("\"id\": \"asset_3\"", "\"id\": \"hatboxes\"", "should be asset_ and a number")]
    [InlineData("\"id\": \"sprite_2\"", "\"id\": \"sprite_1\"", "sprite_1 is taken")]
    [InlineData("\"id\": \"box_2\"", "\"id\": \"box_5\"", "there is no box_2")]
    [InlineData("\"picture\": \"mat_1\"", "\"picture\": \"mat_9\"", "no picture mat_9")]
    [InlineData("\"name\": \"mat\"", "\"name\": \"mat\", \"special\": true", "box_2 holds a keepsake")]
    [InlineData("\"icon\": \"lanterns_2_icon\"", "\"pictures\": [{\"id\": \"sprite_99\", \"picture\": \"mat_1\"}]", "not equally long")]
    [InlineData("\"animated\": true,\n       \"price\": 1,", "\"animated\": true,", "that alone has a price")]
    [InlineData("\"price\": 0,", "\"price\": 21,", "outside 0 to 20")]
    [InlineData("\"id\": 1,", "\"id\": 2,", "the id 2 is that of living_room")]
    [InlineData("\"type\"", "\"opensAfter\": 99, \"type\"", "fewer come before it")]
    [InlineData("\"order\": 1,\n \"type\"", "\"order\": 2,\n \"type\"", "the order 2 is that of living_room")]
    [InlineData("[1466, 430]", "[1800, 640]", "the palettes of lanterns and table cover each other")]
    [InlineData("[1466, 430]", "[760, 830]", "the palettes of swing and lanterns cover each other")]
    public void aFaultInASourceIsNamed(string right, string wrong, string problem)
    {
        // The untouched porch must have no problem. So if a piece to replace is no longer in the
        // file, nothing changes and the next assertion fails, instead of the case passing for
        // another reason.
        Assert.Empty(RoomCheck.problemsOf(RoomSources.parse("porch", porch), _sources));
        Assert.Contains(RoomCheck.problemsOf(RoomSources.parse("porch", porch.Replace(right, wrong)), _sources),
            text => text.Contains(problem));
    }

    /// <summary>The first box of the porch holds the swing, a favourite, whose gift takes two clicks.</summary>
    [Theory]
    [InlineData("<state name='swing'><Say/></state><state name='mat'><Say/><Say/><Say/></state>", null)]
    [InlineData("<state name='swing'><Say/><Say/></state>", "box_1 takes 4 clicks")]
    [InlineData("<state name='swing'><Say/></state><state name='roses'><Say/></state>", "box_1 takes 4 clicks")]
    public void aBoxSoonLetsThePlayerGoOn(string story, string? problem)
    {
        var room = RoomSources.parse("porch", porch);
        // Each Say counts as a click on top of the gift's two. One Say for the swing makes 3,
        // which is allowed; two make 4, and so does one each for swing and roses. The three in mat
        // don't count for box_1.
        room.story = XElement.Parse($"<StoryMachine>{story}</StoryMachine>");

        var problems = RoomCheck.problemsOf(room, _sources);
        if (problem == null)
            Assert.Empty(problems);
        else
            Assert.Contains(problem, Assert.Single(problems));
    }

    /// <summary>
    /// The cases add a story, change a picture and add a picture; each of them has to count as a
    /// change of the room.
    /// </summary>
    [Theory]
    [InlineData("story.xml", "<story/>")]
    [InlineData("lamp_1.svg", "<svg width='2'/>")]
    [InlineData("lamp_2.svg", "<svg/>")]
    public void aChangedRoomNeedsANewVersion(string file, string content)
    {
        var folder = Directory.CreateTempSubdirectory("velmora-test-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "shed"));
        File.WriteAllText(Path.Combine(folder, "shed", "lamp_1.svg"), "<svg/>");
        var room = new RoomSource { name = "shed", version = 3 };
        // A room of which nothing has been noted yet has no problem. Each step makes a new
        // RoomVersions, so what was noted has to outlive the object.
        Assert.Empty(new RoomVersions(folder).findProblem(room));
        new RoomVersions(folder).note([room]);
        // Writing the same content again is no change, so a newer file time alone must not ask for
        // a new version.
        File.WriteAllText(Path.Combine(folder, "shed", "lamp_1.svg"), "<svg/>");
        Assert.Empty(new RoomVersions(folder).findProblem(room));

        File.WriteAllText(Path.Combine(folder, "shed", file), content);
        Assert.Contains("the version 3: raise", Assert.Single(new RoomVersions(folder).findProblem(room)));
        // Raising the version is enough to settle the problem, both before and after the new state
        // is noted.
        room.version = 4;
        Assert.Empty(new RoomVersions(folder).findProblem(room));
        new RoomVersions(folder).note([room]);
        Assert.Empty(new RoomVersions(folder).findProblem(room));
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// The parser has to throw and name the unknown word; if it skipped it, the room would load
    /// with a default in its place.
    /// </summary>
    [Fact]
    public void aMisspeltWordIsNoSilentDefault() =>
        Assert.Contains("favorite",
            Assert.ThrowsAny<JsonException>(() => RoomSources.parse("porch", porch.Replace("favourite", "favorite"))).Message);
}
