namespace Velmora.Game.Content.Configs;

/// <summary>The sequence of levels: its end, the special levels in it, and by how much shown numbers differ from ids.</summary>
public sealed class LevelsConfig : BaseConfig
{
    public int maxLevel;
    public int levelToStartIncrease;
    public int levelsIncreaseVal;
    public int specialLevelFrom;
    public int specialLevelTo;

    public override string? findFault() => maxLevel > 0 ? null : "maxLevel must be at least 1";

    public bool isSpecialLevel(int levelId) => specialLevelFrom <= levelId && levelId <= specialLevelTo;
}
