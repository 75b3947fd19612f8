/*
 * Checks how one player appears to others: the name, the number of levels and the levels of the
 * week, as People works them out from stored progress. upload sends progress of "b" through the
 * public command, while store writes it inside a running request, for the test of a failure. name
 * and levels look from the side of "a" with a new People each time, so they show what the server
 * holds at that moment.
 */
using Velmora.Server;
using Velmora.Server.Neighbours;
using Velmora.Tests.Server.Events;
using Xunit;

namespace Velmora.Tests.Server.Neighbours;

public sealed class PeopleTests : IDisposable
{
    private readonly EventServer _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void everybodyIsSeenAsTheirProgressSaysNow()
    {
        Assert.Equal((0, 0), levels());
        _town.ask("b", "createUser");
        Assert.StartsWith("Player ", name());

        var now = _town.server.now;
        // weeklyLevelsTs is the end of the counted week, here one hour ahead. Two hours later the
        // weekly levels read 0, while the total stays at 21.
        upload(new { name = "Bob", currentLevel = 20, weeklyLevels = 3, weeklyLevelsTs = now + 3600 });
        Assert.Equal(("Bob", (20, 3)), (name(), levels()));
        upload(new { name = "Rob", currentLevel = 21, weeklyLevels = 4, weeklyLevelsTs = now + 3600 });
        Assert.Equal(("Rob", (21, 4)), (name(), levels()));
        _town.pass(2);
        Assert.Equal((21, 0), levels());

        // What comes to nothing is seen by nobody afterwards.
        Assert.Throws<IOException>(() => _town.server.actFor<string>("b", request =>
        {
            store(request, """{"name":"Nobody"}""");
            // Within the request the new name can already be seen. The exception then undoes the
            // write, so the next look must find "Rob" again and no remembered "Nobody".
            Assert.Equal("Nobody", new People(request).describe("b").name);
            throw new IOException();
        }));
        Assert.Equal("Rob", name());
    }

    [Fact]
    public void whoHasNoNameIsCalledAfterTheirFirstInstallation()
    {
        _town.ask("b", "createUser");
        _town.ask("c", "createUser");
        var (first, second) = (name(), name("c"));
        Assert.NotEqual(first, second);
        _town.server.actFor("c", static request =>
        {
            request.accounts.join(request.accounts.findUser("c")!, request.accounts.findUser("b")!.accountId);
            return 0;
        });
        // Both checks ask for "b". While the two share the account, "b" keeps its own name; after
        // leaving, "b" is called by the name that "c" had before.
        Assert.Equal(first, name());
        _town.server.actFor("b", static request => request.accounts.leave(request.accounts.findUser("b")!));
        Assert.Equal(second, name());
    }

    /// <summary>The field for it takes 20 characters, of which a letter has one or several.</summary>
    [Theory]
    [InlineData("Maximiliane-Adelheid", "Maximiliane-Adelheid")]
    [InlineData("Александра Сергеевна", "Александра Сергеевна")]
    [InlineData("👩‍🚀👨‍👩‍👧‍👦👍🏽", "👩‍🚀👨‍👩‍👧‍👦👍🏽")]
    [InlineData("Z\u0301o\u0308e\u0301 Z\u0301o\u0308e\u0301 Z\u0301o\u0308e\u0301", "Z\u0301o\u0308e\u0301 Z\u0301o\u0308e\u0301 Z\u0301o\u0308e\u0301")]
    [InlineData("สมศักดิ์ รุ่งเรือง", "สมศักดิ์ รุ่งเรือง")]
    [InlineData("a name of 23 characters🌷", "a name of 23 characters")]
    [InlineData("a name of 23 characterse\u0301e\u0301e\u0301", "a name of 23 characters")]
    [InlineData("we are 👨‍👩‍👧‍👦👨‍👩‍👧‍👦", "we are 👨‍👩‍👧‍👦")]
    public void othersSeeEveryLetterOfANameThatTheGameAllowsAndNoHalfOne(string given, string seen)
    {
        _town.ask("b", "createUser");
        // Names are cut at 24 UTF-16 units, but between whole letters. The flower takes 2 units
        // after 23, which makes 25, so it goes altogether. "we are " has 7 units and a family 11,
        // so one family fits with 18 and a second would need 29.
        upload(new { name = given, currentLevel = 20 });
        Assert.Equal(seen, name());
    }

    /// <summary>Whatever a list of many players reads of each, everybody else waits for.</summary>
    [Fact]
    public void whatAProgressSaysAtLengthIsShortForOthers()
    {
        // The timestamp is a number with 149,999 zeros in front of a 1. It is long to store but
        // means a time long past, which is why the weekly levels come out as 0.
        const int length = 150_000;
        _town.ask("b", "createUser");
        upload(new
        {
            name = new string('n', length),
            settings = new { language = new string('l', length) },
            currentLevel = 20,
            weeklyLevels = 3,
            weeklyLevelsTs = "1".PadLeft(length, '0'),
        });
        Assert.Equal((new string('n', 24), (20, 0)), (name(), levels()));
        // The row that others read must stay short, so the name, the language and the week's end
        // may have 100 characters together, whatever the progress contains.
        Assert.InRange(_town.server.database.find("SELECT length(name) + length(language) + length(week_ends) AS size FROM known_player")!
            .number("size"), 1, 100);
    }

    /// <summary>
    /// The write goes straight to the account of "b" within the caller's request, so it shares the
    /// fate of that request.
    /// </summary>
    private static void store(CommandRequest request, string progress) =>
        request.accounts.storeProgress(request.accounts.findAccount(request.accounts.findUser("b")!.accountId), progress, "b", request.now);

    private string name(string id = "b") => _town.server.actFor("a", request => new People(request).describe(id).name);

    private (int total, int weekly) levels() => _town.server.actFor("a", static request => new People(request).levelsOf("b"));

    /// <summary>
    /// The status is checked here, so a refused upload fails at once and not later as a wrong name
    /// or level.
    /// </summary>
    private void upload(object progress) =>
        Assert.Equal(0, (int)_town.ask("b", "uploadUserData", new { userData = progress, forceUpdate = true })["status_code"]!);
}
