using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Joins a club.</summary>
public sealed class JoinGroupCommand(string deviceId, int groupId, JoinGroupCommand.Source source)
    : SerializableServerCommand<JoinGroupCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "joinGroup";

    public readonly int groupId = groupId;
    public readonly string source = source switch
    {
        Source.Search => "search",
        Source.Listing => "listing",
        _ => throw new NotImplementedException($"A club can't be joined from the source {source}"),
    };

    /// <summary>Where the player found the club.</summary>
    public enum Source
    {
        Search = 0,
        Listing = 1,
    }

    public sealed class Response : BaseResponse;
}
