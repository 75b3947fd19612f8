/*
 * Lists clubs for the player without a text to look for, unlike FindGroups, and passes a cap as
 * mostOfOne instead.
 */
namespace Velmora.Server.Clubs.Commands;

/// <summary>Open clubs that would take the player.</summary>
public sealed class GetRecommendedGroups : ServerCommand
{
    private const int MOST_OF_ONE_PLAYER = 10;

    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        return CommandReply.success(new ClubRecords(request, clubhouse.config).list(clubhouse, mostOfOne: MOST_OF_ONE_PLAYER));
    }
}
