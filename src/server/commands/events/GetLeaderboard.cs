using Newtonsoft.Json.Linq;

namespace Velmora.Server.Commands.Events;

/// <summary>A leaderboard of a hundred rivals and the player.</summary>
public sealed class GetLeaderboard : ServerCommand
{
    private const int RIVALS = 100;
    private const int AVATARS = 10;

    private static readonly string[] _names =
    [
        "Amelia", "Bruno", "Clara", "Dario", "Elsa", "Felix", "Greta", "Hugo", "Iris", "Jonas", "Kira", "Leo", "Mina",
        "Nils", "Olga", "Paul", "Rosa", "Sven", "Thea", "Vera",
    ];

    public override CommandReply execute(CommandRequest request)
    {
        var entries = Enumerable.Range(0, RIVALS).Select(i => describe(_names[i % _names.Length], (RIVALS - i) * 3, "", i % AVATARS));
        return CommandReply.success(new JObject
        {
            ["id"] = 0,
            ["leaderboard"] = new JArray(entries.Append(describe("", 0, request.deviceId, 0))),
        });
    }

    private static JObject describe(string name, int score, string deviceId, int avatarId) =>
        new() { ["name"] = name, ["score"] = score, ["deviceId"] = deviceId, ["avatarId"] = avatarId };
}
