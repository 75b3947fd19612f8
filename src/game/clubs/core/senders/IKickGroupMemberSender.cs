using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Removes a member from the club.</summary>
public interface IKickGroupMemberSender : ICommandSenderLogic;
