using Velmora.Engine;
using Velmora.Tools.Reliability;

namespace Velmora.Tools.Trial;

/// <summary>
/// Does a deed without an end, and then once for each moment at which the game ends in the middle of it: killed, or by its window. What is
/// found at the next start must be what the player had before the deed or has after it, with nothing missing and nothing doubled;
/// and what was theirs once stays theirs.
/// </summary>
public sealed class Trial(Deed deed) : IDisposable
{
    /// <summary>Seconds that a change may take to reach the disk.</summary>
    private const double TIME_TO_SAVE = 0.4;

    /// <summary>Some frames.</summary>
    private const double MOMENT = 0.1;

    private readonly string _root = Directory.CreateTempSubdirectory("velmora-trial").FullName;
    private readonly List<(double at, Holding holding)> _course = [];
    private readonly List<Holding> _stages = [];
    private int _folders;
    private int _ends;
    private DateTime _start = new WorldOptions().startUtc;

    /// <summary>How often the game has ended in the middle of the deed.</summary>
    public int ends => _ends;

    /// <summary>How long the deed takes, in seconds.</summary>
    public double length { get; private set; }

    /// <summary>What the player has after the deed, where it isn't what they had before.</summary>
    public string outcome { get; private set; } = "";

    /// <summary>What went wrong, one line for each end.</summary>
    /// <param name="step">The seconds between two moments.</param>
    /// <param name="sideBySide">How many games play at once.</param>
    public List<string> run(double step, int sideBySide = 1)
    {
        var start = prepare();
        var killed = watch(start, step);
        List<(string kind, double at, Func<string> find)> all =
        [
            .. killed.Select(one => ("killed", one.at, (Func<string>)(() => judge(one.folder, one.at, isClosed: false)))),
            .. killed.Select(one => ("closed", one.at, (Func<string>)(() => judge(close(start, one.at), one.at, isClosed: true)))),
        ];
        var faults = new string[all.Count];
        Parallel.For(0, all.Count, new ParallelOptions { MaxDegreeOfParallelism = sideBySide }, i =>
        {
            var (kind, at, find) = all[i];
            Interlocked.Increment(ref _ends);
            try
            {
                faults[i] = find() is { Length: > 0 } fault ? $"{deed.name}, {kind} after {at:0.0} s: {fault}" : "";
            }
            catch (DriverFailure failure)
            {
                faults[i] = $"{deed.name}, {kind} after {at:0.0} s: {failure.Message}";
            }
        });
        return [.. faults.Where(static fault => fault.Length > 0)];
    }

    public void Dispose() => Directory.Delete(_root, true);

    private string prepare()
    {
        var folder = newFolder();
        foreach (var (path, text) in deed.files.Prepend(("Configs/featureUnlock.json", Switches.unlock(deed.events))))
        {
            var file = Path.Combine(folder, "content", path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        foreach (var story in deed.before)
            _start = play(folder, _start, story).AddHours(deed.pause).AddSeconds(1);
        return folder;
    }

    /// <summary>Lets the deed go its way, and keeps what a kill would leave behind at each moment.</summary>
    private List<(double at, string folder)> watch(string start, double step)
    {
        _stages.Add(lookAgain(copy(start), _start));
        var (folder, killed) = (copy(start), new List<(double, string)>());
        var end = play(folder, _start, async me =>
        {
            var (begin, clock) = (me.game.world.clock.realTime, me.game.world.clock);
            me.game.world.onPhase(FramePhase.EndOfFrame, () => note(me, clock.realTime - begin));
            var act = deed.act(me);
            while (!act.IsCompleted)
            {
                killed.Add((clock.realTime - begin, copy(folder)));
                await Task.WhenAny(act, me.game.seconds((float)step));
            }
            await act;
            length = clock.realTime - begin;
            await me.settle();
            _stages.AddRange(me.stages);
            _stages.AddRange(_course.Where(one => one.at + begin > me.luckySince).Select(static one => one.holding));
        });
        _stages.Add(lookAgain(folder, end));
        outcome = _course[0].holding.tellApart(_stages[^1]);
        // Nothing could be lost of it, whatever the game did.
        return outcome.Length > 0 ? killed : throw new DriverFailure("It brings nothing and costs nothing.");
    }

    /// <summary>Keeps every change of the purse, and of what a closed window costs.</summary>
    private void note(Sitting me, double at)
    {
        var now = Holding.look(me.game.world);
        if (_course.Count == 0 || _course[^1].holding.atRisk != now.atRisk || _course[^1].holding.tellApart(now).Length > 0)
            _course.Add((at, now));
    }

    private string close(string start, double at)
    {
        var folder = copy(start);
        play(folder, _start, async me =>
        {
            var act = deed.act(me);
            if (await Task.WhenAny(act, me.game.seconds((float)at)) == act)
                await act;
        });
        return folder;
    }

    /// <summary>What is wrong with what the next start finds in a folder, or nothing.</summary>
    private string judge(string folder, double at, bool isClosed)
    {
        var found = lookAgain(folder, _start.AddSeconds(at));
        Directory.Delete(folder, true);
        // A window that is closed with the first move can be quicker or slower than that.
        (int, int)[] losses = isClosed ? [.. new[] { at - MOMENT, at + MOMENT }.Select(when => find(when).atRisk).Distinct()] : [default];
        // What the player had by then can't be undone any more.
        var saved = find(at - TIME_TO_SAVE);
        var reached = Math.Max(0, _stages.FindLastIndex(stage => stage.tellApart(saved).Length == 0));
        var differences = _stages.Skip(reached).SelectMany(stage => losses.Select(lost => stage.tellApart(found, lost))).ToList();
        return differences.Contains("") ? "" : string.Join("; or ", differences);
    }

    /// <summary>What the player had at a moment of the deed that wasn't interrupted.</summary>
    private Holding find(double at) => _course.FindLast(one => one.at <= at).holding ?? _course[0].holding;

    private Holding lookAgain(string folder, DateTime when)
    {
        Holding found = null!;
        play(folder, when.AddSeconds(2), async me =>
        {
            await me.settle();
            found = Holding.look(me.game.world);
        });
        return found;
    }

    private DateTime play(string folder, DateTime when, Func<Sitting, Task> story) =>
        Sitting.play(folder, Path.Combine(_root, "cache"), when, story);

    private string copy(string folder)
    {
        var copy = newFolder();
        KilledGame.copyFiles(folder, copy);
        return copy;
    }

    private string newFolder() => Directory.CreateDirectory(Path.Combine(_root, $"{Interlocked.Increment(ref _folders)}")).FullName;
}
