using Velmora.Game.Content.Configs;

namespace Velmora.Game.Clubs.Core;

/// <summary>The rules of clubs: their size and price, and what members may ask of each other.</summary>
[Config(ConfigNames.GROUPS_CONFIG)]
public sealed class GroupsConfig : BaseConfig
{
    public int maxMembers;
    public int creationCoinsCost;
    public int sendLivesRewardId;
    public int maxLivesToReceive;
    public int askCooldown;
    public int inboxLivesLimit;
    public int minCrystalsToSend;
    public int maxAcToReceive;
    public int acCooldown;
    public int animationCreditsToSendRewardId;
}
