using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Leaves the club.</summary>
public interface ILeaveGroupSender : ICommandSenderLogic;
