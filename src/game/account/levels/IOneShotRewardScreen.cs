using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Levels;

/// <summary>The part of the win popup that presents the reward of a level with a single attempt.</summary>
public interface IOneShotRewardScreen : IDataContext
{
    void showOneShotRewardScreen();

    void hideOneShotRewardScreen();
}
