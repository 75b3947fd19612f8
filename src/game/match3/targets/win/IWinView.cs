using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Targets.Win;

/// <summary>Shows the win sequence, where there is a screen.</summary>
public interface IWinView
{
    /// <summary>Whether anything is still on its way to the wallet. The sequence waits for it.</summary>
    bool hasFlyingCurrencies { get; }

    /// <summary>The sequence begins.</summary>
    void onStarted();

    /// <summary>A spark flies from the counter of moves to the cell whose piece becomes a bonus, half a second later.</summary>
    void showSpawnWinBonusEffectFromLeftSide(Cell target);

    /// <summary>The piece of the cell has become a bonus.</summary>
    void onWinBonusCreated(Cell cell);

    /// <summary>The player has had enough: crystals are there at once.</summary>
    void onSkipped();
}
