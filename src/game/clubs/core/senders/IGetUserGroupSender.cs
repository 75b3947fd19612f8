using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Asks for the player's own club.</summary>
public interface IGetUserGroupSender : ICommandSenderLogic;
