namespace Velmora.Game.Clubs.Challenge.Flows;

/// <summary>Runs those flows of the challenge's icon that are due.</summary>
public interface IClubChallengeIconFlowHandler
{
    void executeFlow(Action complete);
}
