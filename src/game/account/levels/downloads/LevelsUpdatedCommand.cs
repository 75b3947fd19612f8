using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>The server's word that levels have changed.</summary>
public sealed class LevelsUpdatedCommand : BasePushCommand
{
    public const string name = "levelsUpdated";
}
