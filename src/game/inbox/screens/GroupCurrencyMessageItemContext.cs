/*
 * Serves tickets and animation credits with one kind of row, told apart by currencyType. The row
 * only holds the values; offerHelp in the base initializer assigns the claim, which pays the
 * reward with this rewardId.
 */
using Velmora.Game.Economy;
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The row of tickets or animation credits from the club.</summary>
public sealed class GroupCurrencyMessageItemContext(
    CurrencyTypes currencyType, int rewardId, InboxMessage source, string? sender, string text)
    : GlobalMessageItemContext(MessageItemContextFactory.FILTER_PREFIX_FOR_GROUP_GIFTS, source, sender, text)
{
    public CurrencyTypes currencyType { get; } = currencyType;

    public int rewardId { get; } = rewardId;

    public int amount { get => getValue<int>(); set => setValue(value); }

    public Action? onClaimed { get => getValue<Action>(); set => setValue(value); }
}
