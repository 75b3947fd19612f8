using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>Turns messages into rows. Each method takes a message of its own kind only.</summary>
public sealed class MessageItemContextFactory(
    IIndexAvatarProvider avatars, ILocalizationManager localization, IRewardManager rewards, IFacebookManager facebook,
    IDeviceIdentifierProvider device, IPlayerPersistenceManager progress, IDeveloperAvatarProvider developerAvatar,
    IDeveloperAvatarProvider clubNewsAvatar)
{
    public const string FILTER_PREFIX_FOR_GROUP_GIFTS = "groupGift_";

    public GlobalMessageItemContext createGlobalMessageItem(InboxMessage message)
    {
        var content = ((GlobalInboxMessage)message).content;
        return new("globalMessage_", message, content.from, content.text?.convertToTextWithLinks()) { avatar = pictureOf(developerAvatar) };
    }

    public LivesMessageItemContext createLivesRewardMessageItem(InboxMessage message)
    {
        var life = (GroupLivesRewardMessage)message;
        return new(life, $"{Label.keepApart(life.content.name ?? "")} {localization.getString("sentYouLive")}")
        {
            avatar = pictureOf(life.content.fbId, life.content.avatarId)
        };
    }

    public ResourceGiftItemContext createResourceGiftMessageItem(InboxMessage message)
    {
        var gift = (ResourcesGiftMessage)message;
        return new(gift) { amount = gift.content.qty };
    }

    public DeveloperMessageContext createDeveloperMessageItem(InboxMessage message)
    {
        var letter = (DevelopersMessage)message;
        return new(letter, letter.content.from == device.getDeviceId() ? progress.player.name : letter.content.from)
        {
            avatar = letter.content.direction == DevelopersMessage.FROM_TEAM
                ? pictureOf(developerAvatar)
                : pictureOf(facebook.getFacebookAppScopedUserID(), progress.player.avatarId),
        };
    }

    public AdminGroupMessageItemContext createGroupAdminMessageItem(InboxMessage message)
    {
        var gift = (AdminGroupMessage)message;
        return new(gift) { amount = gift.content.qty, avatar = pictureOf(gift.content.fbId, gift.content.avatarId) };
    }

    public GroupCurrencyMessageItemContext createTicketsMessageItem(InboxMessage message)
    {
        var help = ((GroupTicketsRewardMessage)message).content;
        return createHelp(message, CurrencyTypes.TICKETS, help.rewardId, help.name, "helperTicketsMessage",
            pictureOf(help.fbId, help.avatarId));
    }

    public GroupCurrencyMessageItemContext createAnimationCreditsMessageItem(InboxMessage message)
    {
        var help = ((GroupAnimationCreditsRewardMessage)message).content;
        return createHelp(message, CurrencyTypes.ANIMATION_CREDITS, help.rewardId, help.name, "animationCreditsMessage",
            pictureOf(help.fbId, help.avatarId));
    }

    public ClubNewsMessageContext createClubNewsMessageItem(InboxMessage message) =>
        new((ClubNewsMessage)message) { avatar = pictureOf(clubNewsAvatar) };

    private static IAvatarProvider pictureOf(IDeveloperAvatarProvider provider) => AvatarFactory.create("", provider.getAvatar());

    private IAvatarProvider pictureOf(string? fbId, int avatarId) => AvatarFactory.create(fbId, avatars.getAvatar(avatarId));

    private GroupCurrencyMessageItemContext createHelp(
        InboxMessage message, CurrencyTypes currency, int rewardId, string? sender, string textKey, IAvatarProvider avatar)
    {
        var amount = rewards.getRewardById(rewardId)?.getCurrency(currency) ?? 0;
        var text = localization.getString(textKey).Replace("#", amount.ToString());
        return new(currency, rewardId, message, sender, $"{sender} {text}") { amount = amount, avatar = avatar };
    }
}
