namespace Velmora.Game.Clubs.Net;

/// <summary>A member of a club: their figures, and what they have asked the club for.</summary>
public sealed class GroupMember
{
    public string? name;
    public string? fbId;
    public int clubQuestLevels;
    public bool rewardReceived;
    public int questProgression;

    /// <summary>The player's own device id, or the public id of another.</summary>
    public string deviceId = "";

    public bool askHelp;
    public int askedInGroup;
    public int receivedLives;
    public bool canHelp;
    public int totalLivesSent;
    public int weeklyLivesSent;
    public int askHelpTs;
    public int askHelpExp;
    public int clubQuestWeeklyLevels;
    public int avatarId;
    public TicketsData ticketsData = new();
    public AnimationCreditsData animationCreditsData = new();
    public int weeklyEBPrizes;
    public int totalEBPrizes;
    public int weeklySEStars;
    public int totalSEStars;

    /// <summary>A request. That for lives stands in the member's own fields of the same names.</summary>
    public class AskForHelpData
    {
        /// <summary>Whether the player may answer it.</summary>
        public bool canHelp;

        public int askedInGroup;
        public bool askHelp;

        /// <summary>When it was made, in Unix seconds.</summary>
        public int askHelpTs;

        /// <summary>The seconds until it runs out.</summary>
        public int askHelpExp;
    }

    public sealed class TicketsData : AskForHelpData
    {
        public int ticketsSent;
        public int receivedTickets;
    }

    public sealed class AnimationCreditsData : AskForHelpData
    {
        public int sentAmount;
        public int receivedAmount;
    }
}
