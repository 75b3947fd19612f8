namespace Velmora.Game.Match3.Boosters;

/// <summary>Shorthands for the boosters that are chosen before a level.</summary>
public static class PreGameBoostersExtensions
{
    /// <summary>Gives the player free ones.</summary>
    public static void addBoostersByType(this PlayerPreGameBoosters boosters, PreGameBoosterTypes type, int count) =>
        boosters.addBoostersByType((int)type, count, true);
}
