namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Whether there is a quest that the player knows.</summary>
public sealed class ClubQuestIconClickFlowCondition() : ClubQuestIntroCondition(isIntroShown: true);
