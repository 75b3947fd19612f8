using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Cohorts;

/// <summary>Gives a tester another day.</summary>
public sealed class SetFCDCommand(string deviceId, int fcd) : BaseServerCommand(name, deviceId)
{
    public const string name = "setFCD";

    public int fcd = fcd;

    public sealed class Response : BaseResponse;
}
