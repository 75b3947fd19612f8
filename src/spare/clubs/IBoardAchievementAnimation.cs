namespace Velmora.Spare.Clubs;

/// <summary>Celebrates an achievement on a board.</summary>
public interface IBoardAchievementAnimation
{
    /// <summary>A routine for the caller to run. The board is asked for anew at every use.</summary>
    IEnumerator<Wait> play(Func<IBoardAchievementAnimationPlayer?> getPlayer, Action? onFinished, Action? onItemMoveStarted);
}
