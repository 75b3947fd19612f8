using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Updates;

/// <summary>The server's word that configurations have changed.</summary>
public sealed class ConfigsUpdatedCommand : BasePushCommand
{
    public const string name = "updateVersionMatching";
}
