using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Birdie;

/// <summary>Starts the player's birdie bounty over.</summary>
public sealed class ResetBirdieBountyCommand(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "resetBirdieBounty";
}
