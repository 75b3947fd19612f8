/*
 * Numbers the kinds of message. InboxConverter casts the JSON number straight to this enum, so
 * existing values must keep their numbers.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>What a message carries.</summary>
public enum InboxMessageTypes
{
    GLOBAL_MESSAGE = 1,
    GROUP_LIVES_REWARD = 3,
    RESOURCES_GIFT = 4,
    INVENTORY = 5,
    DEVELOPERS_MESSAGE = 6,
    ADMIN_GROUP_MESSAGE = 7,
    GROUP_TICKETS_REWARD = 8,
    GROUP_ANIMATION_CREDITS_REWARD = 9,
    CLUB_NEWS_MESSAGE = 10,
}
