namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether there is a quest that has not been introduced.</summary>
public sealed class ClubQuestIntroFlowCondition() : ClubQuestIntroCondition(isIntroShown: false);
