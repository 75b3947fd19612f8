using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Cohorts;

/// <summary>The server's word that the player's day has changed. It doesn't say to what.</summary>
public sealed class FCDUpdatedCommand : BasePushCommand
{
    public const string name = "fcdUpdated";
}
