namespace Velmora.Tools.Life;

/// <summary>What was seen of the game in one frame, beside the purse.</summary>
public sealed class Happenings
{
    /// <summary>What belongs to the player since then, as <see cref="Belongings"/> names it.</summary>
    public List<string> fresh { get; set; } = [];

    public List<GivenReward> rewards { get; } = [];

    /// <summary>How many levels were lost.</summary>
    public int losses { get; set; }

    /// <summary>Whether the connection to the server is a new one, which ends a level under way.</summary>
    public bool isNewSession { get; set; }

    /// <summary>
    /// Whether a level has been on the screen since the start. Until then the one that the last start has left may be paid for.
    /// </summary>
    public bool hasSeenLevel { get; set; }

    /// <summary>Whether the last level has seen a move.</summary>
    public bool hasMoved { get; set; }

    public bool isSpecialLevel { get; set; }

    /// <summary>In Unix seconds.</summary>
    public int now { get; set; }

    /// <summary>The moment of what was won. The frame in which the computer wakes up still belongs to the time before it slept.</summary>
    public int wonAt { get; set; }

    /// <summary>By how much the progress has followed a clock that was set back; 0 or less.</summary>
    public int clockStep { get; set; }

    public LevelState levelBefore { get; set; }

    public LevelState levelAfter { get; set; }
}
