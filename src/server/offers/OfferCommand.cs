using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Server.Offers;

/// <summary>A command about the offers of a known player.</summary>
public abstract class OfferCommand : ServerCommand
{
    public sealed override CommandReply execute(CommandRequest request) =>
        request.accounts.findUser(request.deviceId) is { } user
            ? execute(request, new OfferDesk(request, user))
            : new CommandReply(StatusCode.USER_NOT_FOUND);

    protected abstract CommandReply execute(CommandRequest request, OfferDesk desk);
}
