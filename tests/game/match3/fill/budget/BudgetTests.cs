/*
 * Checks how a player's luck, pauses and purchases change the worth of the pieces that fall in,
 * and how progress towards the goals does. The test class is itself the IBudgetPlayer of the
 * settings, so a test moves the clock or changes the level by setting a property. Earlier games
 * are replayed with a new RTBA_Manager each, and what they leave behind reaches the next one
 * through the history file. xUnit creates the class anew for each test case, so each has its own
 * folder and an empty history.
 */
using Velmora.Engine;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Targets;
using Velmora.Tests.Game.Match3.Engine;
using Velmora.Tools.Reliability;
using Xunit;

namespace Velmora.Tests.Game.Match3.Fill.Budget;

public sealed class BudgetTests : IBudgetPlayer, IDisposable
{
    private const int LEVEL = 20;

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly FillSettings _settings = new();

    public BudgetTests()
    {
        // Must be set before the first manager is created, since managers reach the clock and the
        // history through these settings.
        _settings.player = this;
        history = new RTBA_HistoryFile(_folder);
    }

    public bool isRtbaEnabled { get; set; } = true;

    public int currentLevel { get; set; } = LEVEL;

    /// <summary>
    /// The clock stands still unless a test moves it, so no pause is measured by accident.
    /// </summary>
    public DateTime now { get; set; } = new(2030, 1, 1);

    public bool hasPreGameBooster { get; set; }

    public float boostersAsCoins { get; set; }

    public RTBA_HistoryFile history { get; }

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>
    /// Each letter is one game: W is won, L is lost, and in M moves are bought. A last M happens in
    /// the game whose bonus is measured.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("L", 6)]
    [InlineData("LL", 17)]
    [InlineData("LLL", 28)]
    // The first loss after a win starts no streak.
    [InlineData("WL", 0)]
    [InlineData("WLL", 6)]
    // Bought moves help on their level only.
    [InlineData("M", 8)]
    [InlineData("MMW", -1)]
    public void badLuckMakesTheFieldKinder(string events, float bonus)
    {
        var level = LEVEL;
        // A last M is cut off here and applied to the running manager below. A win is recorded for
        // the current level and then moves on to the next, so MMW is played on level 20 and
        // measured on 21.
        foreach (var happened in events[..^(events.EndsWith('M') ? 1 : 0)])
            play(happened == 'W' ? level++ : level, happened);
        var manager = start(level);
        if (events.EndsWith('M'))
            manager.onMovesBuyed(900);

        Assert.Equal(bonus, countBonus(manager));
    }

    [Fact]
    public void winsInARowMakeItLessKindUnlessThePlayerHasJustPaid()
    {
        // Seven wins, on levels 20 to 26, bring the bonus down to -6 on level 27.
        for (var level = LEVEL; level < LEVEL + 7; level++)
            play(level, 'W');
        Assert.Equal(-6, countBonus(start(LEVEL + 7)));

        boostersAsCoins = 100_000;
        Assert.Equal(-9, countBonus(start(LEVEL + 8)));

        now = now.AddHours(1);
        var running = start(LEVEL + 9);
        // The purchase is reported while a level is running, through a static call that does not
        // get the manager. The bonus of that level must still turn from a penalty into 8.
        RTBA_Manager.onInAppPurchase(this, _settings.rtba);
        running.onMovesBuyed(0);
        Assert.Equal(8, countBonus(running));
        // Read from the file again, so the purchase has been saved and not only kept in memory.
        Assert.True(history.load()!.isPlayerPurchasing);
    }

    [Theory]
    [InlineData(24, 0)]
    [InlineData(48, 10)]
    [InlineData(1000, 20)]
    public void aLongPauseIsRewarded(int hours, float bonus)
    {
        // This start leaves the time in the history. Without it there would be no pause to
        // measure.
        start(LEVEL);
        now = now.AddHours(hours);

        Assert.Equal(bonus, countBonus(start(LEVEL)));
    }

    [Fact]
    public void earlyLevelsAndPlayersWithoutTheBudgetGetNoBonus()
    {
        // A loss on this level would bring 6, so the zeros below come from the switch and from the
        // low level.
        play(LEVEL, 'L');
        isRtbaEnabled = false;
        Assert.Equal(0, countBonus(start(LEVEL)));
        isRtbaEnabled = true;
        currentLevel = 1;
        Assert.Equal(0, countBonus(start(1)));
    }

    [Fact]
    public void aDamagedHistoryIsForgotten()
    {
        play(LEVEL, 'L');
        var path = Path.Combine(_folder, RTBA_HistoryFile.FILE_NAME);
        var bytes = File.ReadAllBytes(path);
        var chance = new Chance(1);
        for (var i = 0; i < 60; i++)
        {
            // The upper bound of range is exclusive, so the cut can leave anything from an empty
            // file to the whole record. Each round damages a copy of the good record, so damage
            // does not pile up.
            var damaged = bytes[..chance.range(0, bytes.Length + 1)];
            for (var hits = chance.range(0, 4); hits > 0 && damaged.Length > 0; hits--)
                damaged[chance.range(0, damaged.Length)] = (byte)chance.range(0, 256);
            File.WriteAllBytes(path, damaged);
            start(LEVEL);
            // Starting must get over the damage without an exception and leave a file that can be
            // read again.
            Assert.Equal(LEVEL, history.load()!.currLevelId);
        }
    }

    /// <summary>
    /// Between two points the curve is a straight line: 0.625 lies halfway between 0.5 and 0.75, so
    /// the goal is halfway between 0.4 and 0.8. Past the last point, 0.95, it stays at 1.
    /// </summary>
    [Theory]
    [InlineData(0.125, 0.05)]
    [InlineData(0.25, 0.1)]
    [InlineData(0.625, 0.6)]
    [InlineData(1, 1)]
    public void goalsAreExpectedAlongACurve(double moves, double goals)
    {
        var curve = new DesiredTargetCalculator([new(0, 0), new(0.25f, 0.1f), new(0.5f, 0.4f), new(0.75f, 0.8f), new(0.95f, 1)]);

        Assert.Equal(goals, curve.calculate((float)moves), 0.0001);
    }

    /// <summary>Half of the moves are made, and half of the goal is expected by then.</summary>
    [Theory]
    [InlineData(10, 0.9f)]
    [InlineData(25, 0.6f)]
    [InlineData(50, 0.3f)]
    [InlineData(80, 0.3f)]
    public void whoLagsBehindGetsBetterPieces(int collected, float worth)
    {
        var targets = new LevelTargets();
        targets.initialize(LevelSketch.build(20, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 100)], "..."));
        // The straight line from (0, 0) to (1, 1) replaces the usual curve, so half of the moves
        // ask for 50 of the 100 gems.
        var decisions = new OnTargetsPerMove_Decisions(20, targets, new RtbaConfig(), new LevelRtbaConfig { overrideDynamicRtba = true, generalGoalCompletion = [new(0, 0), new(1, 1)] });
        targets.levelTargets.Values.Single().currentCount = collected;

        decisions.countMovesAndTargets(10, targets, 0);

        // With 10 gems the lag is greatest and the worth is 0.9, with 25 it is 0.6. At 50 it
        // reaches 0.3, and being further ahead does not lower it.
        Assert.Equal(worth, decisions.targetsPerMoveData.currentCellWorthFinal, 0.001f);
    }

    [Fact]
    public void aLevelThatIsLeftUsesUpOneEasyTryAndTheNextStartNone()
    {
        File.WriteAllText(Path.Combine(_folder, RTBA_HistoryFile.FILE_NAME), "no record");
        using var world = new World();
        var log = new List<string>();
        // The handler has to be in place before the level starts, because the unreadable record is
        // reported during the start.
        world.log.handler = new LineRecorder(log);
        var level = new LevelController(new LoneLevel(LevelSketch.build(9, [LevelSketch.collect(Target.CollectTypes.RED_GEM, 9)], "....", "....", "...."), LEVEL, _settings), new Chance(1));
        level.startLevel();
        Assert.Single(log, static line => line.Contains("cannot deserialize"));

        level.exitLevel();
        level.startLevel();
        // Leaving and starting again take off one try together, not one each.
        Assert.Equal(-1, history.load()!.playTriesWithoutPenaltiesAfterBuyForRealMoney);
    }

    /// <summary>
    /// Plays one whole game for the history. The manager is dropped afterwards, so only what it has
    /// saved can affect the next one.
    /// </summary>
    private void play(int level, char outcome)
    {
        var manager = start(level);
        if (outcome == 'W')
            manager.onLevelTargetsComplete();
        else if (outcome == 'L')
            manager.onLevelLost();
        else
            manager.onMovesBuyed(900);
    }

    private RTBA_Manager start(int level)
    {
        var manager = new RTBA_Manager(level, new LevelRtbaConfig(), _settings);
        manager.onStartLevel(level);
        return manager;
    }

    private static float countBonus(RTBA_Manager manager)
    {
        // The bonus has to be counted first, as getBonusData only hands out the result.
        manager.countCellWorthBonuses();
        return manager.getBonusData().fullBonus;
    }
}
