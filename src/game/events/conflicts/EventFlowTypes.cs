namespace Velmora.Game.Events.Conflicts;

/// <summary>The sequences of the room that must not overlap.</summary>
public enum EventFlowTypes
{
    EarlyBirdEventStart = 0,
    DailyLuckDoubleReward = 1,
    SpecialOffers = 2,
    FacebookLogin = 3,
    ClubQuestStart = 4,
    ClubQuestLeaderboard = 5,
    RoomCompleteFlow = 6,
    RateUs = 7,
    Settings = 8,
}
