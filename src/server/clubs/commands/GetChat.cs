namespace Velmora.Server.Clubs.Commands;

/// <summary>The chat of the player's club.</summary>
public sealed class GetChat : MemberCommand
{
    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club) =>
        CommandReply.success(new ClubChat(request, club).read());
}
