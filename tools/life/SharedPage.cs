namespace Velmora.Tools.Life;

/// <summary>What a frame has changed in one of two open windows.</summary>
/// <param name="reason">What it was paid for; empty for what any purse can do twice. The same reason pays once for both windows.</param>
/// <param name="isLesson">Whether it has brought the booster for a lesson.</param>
public readonly record struct SharedPage(Purse before, Purse after, string reason, bool isLesson);
