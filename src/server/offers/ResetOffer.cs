namespace Velmora.Server.Offers;

/// <summary>Lets a tester begin with the first offers again.</summary>
public sealed class ResetOffer : OfferCommand
{
    public override bool isForTesters => true;

    protected override CommandReply execute(CommandRequest request, OfferDesk desk)
    {
        desk.reset();
        return CommandReply.success();
    }
}
