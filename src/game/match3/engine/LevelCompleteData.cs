namespace Velmora.Game.Match3.Engine;

/// <summary>What a won level has paid, with the balances from before.</summary>
public sealed record LevelCompleteData(
    int coinsBalance, int crystalsBalance, int coinsAward, int gemsAward, int storyRoomCreditsAward, int storyRoomCreditsBalance);
