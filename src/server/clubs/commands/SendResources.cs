using Newtonsoft.Json.Linq;
using Velmora.Game.Inbox.Messages;
using Velmora.Server.Inbox;
using Velmora.Server.Neighbours;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Gives crystals to another member. The reply names the amount, which the giver's game then takes from its purse.</summary>
public sealed class SendResources : MemberCommand
{
    private const int LONGEST_MESSAGE = 120;
    private const int MOST_CRYSTALS = 100_000;

    /// <summary>The progress of both players is read whole.</summary>
    public override bool isMuchWork => true;

    protected override bool namesClub => false;

    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club)
    {
        var (qty, message, mailbox) = (request.number("qty"), request.text("message").toOneLine(), new Mailbox(request));
        if (!request.isSender("from") || findMember(request, club, "to") is not { } receiver || receiver.id == request.playerId)
            return new CommandReply(StatusCode.PERMISSION_DENIED);
        // The townsfolk have no purse in which a gift could go on.
        if (receiver.isNeighbour)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        if (qty is < 1 or > MOST_CRYSTALS || message.Length > LONGEST_MESSAGE)
            return new CommandReply(StatusCode.INVALID_DATA);
        var ledger = new GiftLedger(request);
        if (mailbox.isFlooding || qty > ledger.countGivable() || !ledger.canReceive(receiver.id) || mailbox.isFull(receiver.id))
            return new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE);
        var giver = new People(request with { playerId = receiver.id }).describe(request.playerId);
        var gift = new ResourcesGiftMessage.Content { from = giver.id, name = giver.name, message = message, qty = qty };
        ledger.note(qty);
        mailbox.post(receiver.id, InboxMessageTypes.RESOURCES_GIFT, gift, request.playerId);
        return CommandReply.success(new JObject { ["qty"] = qty });
    }
}
