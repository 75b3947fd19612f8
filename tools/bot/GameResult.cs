namespace Velmora.Tools.Bot;

/// <summary>What became of one game.</summary>
/// <param name="movesLeft">What a win had left over.</param>
/// <param name="seconds">How long it takes a person, up to the end of the win's fireworks.</param>
/// <param name="missing">How many hits the goals still wanted at the end.</param>
/// <param name="error">The first error in the log, if there was any.</param>
public sealed record GameResult(ulong seed, Outcome outcome, int movesLeft, int reshuffles, double seconds, int missing, string? error)
{
    /// <summary>How many hits the goals wanted before the first move.</summary>
    public int wanted { get; init; }

    /// <summary>Whether the game shows a fault of the level or of the rules.</summary>
    public bool isFaulty => outcome is Outcome.DeadEnd or Outcome.Stuck || error != null;
}
