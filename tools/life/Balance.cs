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
        var now = (int)new DateTimeOffset(utcNow).ToUnixTimeSeconds();
        if (_here.purse!.findLost(_there.purse!, now).Count > 0)
            return $"One window has {_here.purse.tellApart(_there.purse!)} in the other";
        var pages = _here.shared.Concat(_there.shared).ToList();
        var counted = pages.FindAll(static page => page.reason == "")
            .Concat(pages.FindAll(static page => page.reason != "").DistinctBy(static page => page.reason)).ToList();
        foreach (var good in Purse.all)
            if (good < Good.Lives && _start[good] + counted.Sum(page => page.after[good] - page.before[good]) is var due
                && due != _here.purse[good])
                return $"From both windows, {good} had to become {due}, and is {_here.purse[good]}";
        return null;
    }
}
