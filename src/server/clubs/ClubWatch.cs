namespace Velmora.Server.Clubs;

/// <summary>Lets neighbours arrive and help while the player is playing.</summary>
public sealed class ClubWatch : ServerWatch
{
    public override void look(CommandRequest request) => new Clubhouse(request).findOwn();
}
