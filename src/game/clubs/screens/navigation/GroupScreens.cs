namespace Velmora.Game.Clubs.Screens.Navigation;

/// <summary>The screens of the clubs' window.</summary>
public enum GroupScreens
{
    WeeklyLeaderboardScreen = 0,
    GlobalLeaderboardScreen = 1,
    ChatScreen = 2,
    RecommendedGroupsScreen = 3,
    CreateGroupScreen = 4,
    NoInternetConnectionScreen = 5,
    ClubQuestScreen = 6,
    ClubChallengeScreen = 7,
    ClubPreview = 8,
    ClubSearch = 9,
}
