using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>The server's answer to the question for a level held none.</summary>
public sealed class DownloadLevelException(string message) : Exception(message)
{
    /// <summary>The server has no such level, which is no fault: whoever wins the last one asks for the next.</summary>
    public bool isLevelUnknown => Message == nameof(ClientServerAPICodes.StatusCode.DATA_NOT_FOUND);
}
