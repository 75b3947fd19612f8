using Velmora.Game.Content.Configs;

namespace Velmora.Game.Account.Progress;

/// <summary>What a new player begins with: the reward of that id where there is one, else the amounts.</summary>
[Config(ConfigNames.INITIAL_INVENTORY_CONFIG)]
public sealed class InitialInventoryConfig : BaseConfig
{
    public int coins;
    public int crystals;
    public int helperTickets;
    public int bonusCredits;
    public int animationCredits;
    public int hammer;
    public int dice;
    public int firework;
    public int train;
    public int doubleGlider;
    public int rocket;
    public int bomb;
    public int rainbow;
    public int rewardId;
}
