using Velmora.Game.Core.Time;

namespace Velmora.Tools.Life;

/// <summary>Compares the purses in two open windows with what has come and gone in either since they were one.</summary>
public sealed class Balance
{
    private readonly AccountBook _here;
    private readonly AccountBook _there;
    private readonly Purse _start;

    public Balance(AccountBook here, AccountBook there)
    {
        (_here, _there, _start) = (here, there, here.purse!);
        here.shared.Clear();
        there.shared.Clear();
    }

    /// <summary>What differs, or null.</summary>
    public string? findFault(DateTime utcNow)
    {
        var now = TimeUtils.toUnix(utcNow);
        // Lost lives, and a note that has brought nothing, such as that of a lost quest, only come with the next login.
        if (_here.purse!.findLost(_there.purse!, now).Exists(static good => good is not (Good.Lives or Good.Notes)))
            return $"One window has {_here.purse.tellApart(_there.purse!)} in the other";
        var fault = findWrongSum(static page => page.reason);
        // Where the same was done in both windows, such as buying a booster, the purses are equal and count as one. So they do after a lesson
        // that each has paid for, whatever is done with its booster then.
        return fault == null || findWrongSum(static page => page.reason != "" ? page.reason : page.after.tellApart(page.before)) == null
            || findWrongSum(static page => page.isLesson ? "lesson " + page.after.tellApart(page.before) : page.reason) == null
            ? null : fault;
    }

    /// <param name="nameOf">Names what counts once, though it may be paid in both windows; "" for what always counts.</param>
    private string? findWrongSum(Func<SharedPage, string> nameOf)
    {
        var counted = _here.shared.Concat(_there.shared).Where(page => nameOf(page) == "")
            .Concat(countOnce(_here.shared, _there.shared, nameOf)).ToList();
        foreach (var good in Purse.all)
            if (good < Good.Lives && _start[good] + counted.Sum(page => page.after[good] - page.before[good]) is var due
                && due != _here.purse![good])
                return $"From both windows, {good} had to become {due}, and is {_here.purse[good]}:\n" + string.Join('\n', counted
                    .Where(page => page.after[good] != page.before[good])
                    .Select(page => $"{page.after[good] - page.before[good]:+0;-0} {page.reason}"));
        return null;
    }

    /// <summary>What has a name, and so counts once. Alike purchases can be several.</summary>
    private static IEnumerable<SharedPage> countOnce(List<SharedPage> here, List<SharedPage> there, Func<SharedPage, string> nameOf) =>
        here.Concat(there).Select(nameOf).Where(static name => name != "").Distinct()
            .SelectMany(name => new[] { here, there }.Select(pages => pages.FindAll(page => nameOf(page) == name)).MaxBy(static pages => pages.Count)!);
}
