/*
 * Lists the members of the sender's club, once MemberCommand has found it and checked that groupId
 * names the same one.
 */
using Newtonsoft.Json.Linq;

namespace Velmora.Server.Clubs.Commands;

/// <summary>The members of the player's club.</summary>
public sealed class GetGroupMembers : MemberCommand
{
    protected override CommandReply execute(CommandRequest request, Clubhouse clubhouse, StoredClub club) =>
        CommandReply.success(new JObject { ["members"] = new ClubRecords(request, clubhouse.config).describeMembers(club) });
}
