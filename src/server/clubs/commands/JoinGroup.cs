/*
 * Takes a player through the checks for joining a club, and admits them only when all have passed.
 * The club is told after that.
 */
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Takes a player into an open club whose level they have reached.</summary>
public sealed class JoinGroup : ServerCommand
{
    public override CommandReply execute(CommandRequest request)
    {
        var clubhouse = new Clubhouse(request);
        if (request.accounts.findUser(request.deviceId) == null)
            return new CommandReply(StatusCode.USER_NOT_FOUND);
        if (clubhouse.findOwn() != null)
            return new CommandReply(StatusCode.USER_IS_ALREADY_A_MEMBER_OF_THE_GROUP);
        if (clubhouse.find(request.number("groupId")) is not { } club)
            return new CommandReply(StatusCode.GROUP_NOT_FOUND);
        // The player is no member yet, so a ClubMember is made just to have their levels counted.
        var level = new ClubRecords(request, clubhouse.config).levelsOf(new ClubMember(request.playerId, request.now)).total;
        // The least level itself is enough: level 20 gets into a club that asks for 20, but not
        // for 21.
        if (!club.profile.isOpen || level < club.profile.minLevel)
            return new CommandReply(StatusCode.PERMISSION_DENIED);
        // Only players count here, so neighbours never make a club full.
        if (club.players.Count() >= clubhouse.config.maxMembers)
            return new CommandReply(StatusCode.GROUP_MEMBERS_LIMIT_REACHED);
        clubhouse.admit(club, request.playerId);
        clubhouse.announce(club, request.deviceId);
        return CommandReply.success();
    }
}
