using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Booster;

/// <summary>Says that the booster bonus works: for everybody whose game has unlocked it, and without an end.</summary>
public sealed class GetBoosterBonus : ServerCommand
{
    public override CommandReply execute(CommandRequest request) =>
        CommandReply.success(new JObject { ["id"] = 1, ["cooldown"] = int.MaxValue });
}
