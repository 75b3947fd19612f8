using Velmora.Game.Events;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Server.Events.Kitty;

/// <summary>
/// A won level lifts the cat, a lost one costs a life, and without lives she
/// falls to her last platform. Each platform holds a gift.
/// </summary>
public sealed class KittyRiseRules : EventRules
{
    public const int LIVES = 3;

    public override GameEventType type => GameEventType.KittyRise;

    public void win(Entry entry)
    {
        if (!entry.isRunning || isAtTheTop(entry))
            return;
        var (platform, lives) = (reached(entry), livesOf(entry));
        remember(entry);
        entry.setScore(entry.score + 1);
        if (reached(entry) > platform)
            (lives, entry.rewardId) = (LIVES, platformsOf(entry)[platform].rewardId);
        entry.state["lives"] = lives;
    }

    public void lose(Entry entry)
    {
        if (!entry.isRunning || isAtTheTop(entry))
            return;
        var lives = livesOf(entry) - 1;
        remember(entry);
        if (lives == 0)
            entry.setScore(heightOf(entry, reached(entry)));
        entry.state["lives"] = lives == 0 ? LIVES : lives;
    }

    /// <summary>The game has paid the gifts of so many platforms.</summary>
    public void notePaid(Entry entry, int platforms) =>
        entry.state["paid"] = Math.Clamp(platforms, paidOf(entry), reached(entry));

    /// <summary>A climb is over for who has had all its gifts, at the top or once they know that the time is up.</summary>
    public void closeEnded(Entry entry, bool isTold)
    {
        if (!owes(entry) && (isAtTheTop(entry) || entry.isOver && isTold))
            entry.close();
    }

    public override bool owes(Entry entry) => paidOf(entry) < reached(entry);

    public override void payByLetter(Entry entry, InventoryMessage.Content letter) =>
        letter.rewardIds.AddRange(platformsOf(entry).Take(reached(entry)).Skip(paidOf(entry)).Select(static platform => platform.rewardId));

    public IReadOnlyList<Platform> platformsOf(Entry entry) => entry.plan.read<Plan>().platforms;

    public int livesOf(Entry entry) => (int?)entry.state["lives"] ?? LIVES;

    /// <summary>How many platforms are reached.</summary>
    public int reached(Entry entry)
    {
        var height = 0;
        return platformsOf(entry).Count(platform => (height += platform.level) <= entry.score);
    }

    /// <summary>The levels from the ground to that platform.</summary>
    public int heightOf(Entry entry, int platform) => platformsOf(entry).Take(platform).Sum(static one => one.level);

    public bool isAtTheTop(Entry entry) => reached(entry) == platformsOf(entry).Count;

    public override IEnumerable<int> check(EventPlan plan) =>
        plan.read<Plan>().platforms is { Count: > 0 } platforms && platforms.All(static one => one is { level: > 0 and <= 1000 })
            ? platforms.Select(static one => one.rewardId)
            : throw new InvalidDataException("a climb needs platforms, each 1 to 1000 levels above the last");

    private static int paidOf(Entry entry) => (int?)entry.state["paid"] ?? 0;

    private void remember(Entry entry) => (entry.state["previousLives"], entry.state["previousScore"]) = (livesOf(entry), entry.score);

    /// <summary>The climb's own part of the calendar.</summary>
    public sealed class Plan
    {
        public IReadOnlyList<Platform> platforms { get; init; } = [];
    }

    /// <param name="level">The won levels from the platform below.</param>
    public sealed record Platform(int level, int rewardId);
}
