using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Cohorts;

/// <summary>Puts a tester into a group of players, or with 0 out of all.</summary>
public sealed class SetCohortCommand(string deviceId, int cohortId) : BaseServerCommand(name, deviceId)
{
    public const string name = "setCohort";

    public int cohort = cohortId;

    public sealed class Response : BaseResponse;
}
