namespace Velmora.Game.Net.Transport;

/// <summary>The server asks the game to check whether it is too old to go on.</summary>
public sealed class ForceUpdateCommand : BasePushCommand
{
    public const string name = "forceUpdate";
}
