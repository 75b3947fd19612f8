using Velmora.Game.Economy.Payments;
using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Challenge.Rewards;

/// <summary>
/// Claims what the challenge owes. When a reply says success, the prizes have been paid; without one the claim goes on by itself.
/// </summary>
public interface IClaimClubChallengeRewardSender : ICommandSenderLogic
{
    /// <summary>Raised with the text of every reply, refusals too.</summary>
    event Action<string> onClaimSuccess;

    /// <summary>What the next claim pays.</summary>
    Prize[] prizes { get; set; }
}
