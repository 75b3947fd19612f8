namespace Velmora.Game.Clubs.Quest;

/// <summary>The quest's status in three flags, for those who only have to find their way.</summary>
public interface IQuestStatusInfoProvider
{
    bool isInGroup();

    bool isQuestActive();

    bool hasRewardsToClaim();
}
