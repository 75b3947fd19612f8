namespace Velmora.Game.Clubs.Net;

/// <summary>How far a club has come towards its team chest.</summary>
public sealed class ClubQuest
{
    public bool readyToClaimReward;
    public bool isQuestActive;
    public int questProgression;
    public int maxQuestProgression;

    /// <summary>Whether this player has taken the chest.</summary>
    public bool rewardReceived;

    public int confRewardId;
}
