using Velmora.Game.Clubs.Core;
using Velmora.Game.Inbox.Messages;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Help;

/// <summary>Something that members can ask each other for, and the names and codes that go with it.</summary>
public sealed record HelpKind(string name, string receivedKey, string sentKey, InboxMessageTypes message,
    StatusCode alreadyAsked, StatusCode refused)
{
    private const int TICKET_REWARD_ID = 6;

    public static HelpKind lives { get; } = new("lives", "receivedLives", "totalLivesSent",
        InboxMessageTypes.GROUP_LIVES_REWARD, StatusCode.LIVES_ALREADY_ASKED, StatusCode.LIVES_CAN_NOT_BE_SENT);

    public static HelpKind tickets { get; } = new("tickets", "receivedTickets", "ticketsSent",
        InboxMessageTypes.GROUP_TICKETS_REWARD, StatusCode.TICKETS_ALREADY_ASKED, StatusCode.TICKETS_CAN_NOT_BE_SENT);

    public static HelpKind animationCredits { get; } = new("animationCredits", "receivedAmount", "sentAmount",
        InboxMessageTypes.GROUP_ANIMATION_CREDITS_REWARD, StatusCode.ANIMATION_CREDITS_ALREADY_ASKED,
        StatusCode.ANIMATION_CREDITS_CAN_NOT_BE_SENT);

    public static HelpKind find(string name) => Array.Find([lives, tickets, animationCredits], kind => kind.name == name)!;

    /// <summary>For how many seconds a request is open; only then can the next be made.</summary>
    public int duration(GroupsConfig config) => this == lives ? config.askCooldown : config.acCooldown;

    public int mostAnswers(GroupsConfig config) => this == animationCredits ? config.maxAcToReceive : config.maxLivesToReceive;

    /// <summary>What one answer gives; 0 for a life.</summary>
    public int rewardId(GroupsConfig config) =>
        this == lives ? 0 : this == tickets ? TICKET_REWARD_ID : config.animationCreditsToSendRewardId;
}
