using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Asks for any club.</summary>
public interface IGetGroupInfoSender : ICommandSenderLogic
{
    /// <summary>Which club; set before each send.</summary>
    Func<int> getGroupId { get; set; }
}
