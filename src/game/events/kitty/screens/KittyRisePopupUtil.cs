namespace Velmora.Game.Events.Kitty.Screens;

/// <summary>The scale of the climb: every stretch between two platforms is equally high, and its levels share it.</summary>
/// <param name="goals">The level of each platform, counted from the ground.</param>
/// <param name="rewards">The gift of each platform.</param>
public sealed record KittyRisePopupUtil(IReadOnlyList<int> goals, IReadOnlyList<int> rewards, float lvlSize, float scaleFactor = 1)
{
    public const int BAR_GOAL_SIZE = 6;

    /// <summary>The height from one platform to the next.</summary>
    public float stretch => BAR_GOAL_SIZE * lvlSize;

    /// <summary>The height above the ground; the top for all that lies above it.</summary>
    public float getPositionByLevel(int lvl)
    {
        var below = 0;
        for (var i = 0; i < goals.Count; below = goals[i++])
            if (goals[i] >= lvl)
                return stretch * i + (lvl == below ? 0 : stretch * (lvl - below) / (goals[i] - below));
        return stretch * goals.Count;
    }

    public bool isReachedPlatform(int level, int prevLvl) => goals.Any(goal => prevLvl < goal && goal <= level);
}
