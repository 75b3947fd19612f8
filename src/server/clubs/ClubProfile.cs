using Newtonsoft.Json.Linq;

namespace Velmora.Server.Clubs;

/// <summary>What the owner of a club decides about it.</summary>
public sealed record ClubProfile(string name, string description, int icon, bool isOpen, int minLevel, string location)
{
    public const int BADGES = 20;
    public const int LONGEST_NAME = 24;

    private const int LONGEST_DESCRIPTION = 120;

    /// <summary>The profile in a request; null when it breaks a limit.</summary>
    public static ClubProfile? read(CommandRequest request)
    {
        var profile = new ClubProfile(read("groupName"), read("description"), request.number("icon"), request.flag("isOpen"),
            request.number("minLevel"), read("location"));
        return profile is
        {
            name.Length: > 0 and <= LONGEST_NAME, description.Length: <= LONGEST_DESCRIPTION,
            location.Length: <= LONGEST_NAME
        }
            and { icon: >= 0 and < BADGES, minLevel: >= 0 } ? profile : null;

        string read(string key) => request.text(key).toOneLine().Trim();
    }

    public JObject toJson() => new()
    {
        ["groupName"] = name,
        ["description"] = description,
        ["icon"] = icon,
        ["isOpen"] = isOpen,
        ["minLevel"] = minLevel,
        ["location"] = location,
    };
}
