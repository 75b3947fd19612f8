using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Quest.Rewards;

/// <summary>Claims the team chest. When a reply says success, the chest has been paid; without one the claim goes on by itself.</summary>
public interface IClaimQuestRewardSender : ICommandSenderLogic
{
    /// <summary>Raised with the text of every reply, refusals too.</summary>
    event Action<string> onClaimSuccess;

    int questId { get; set; }
}
