using Velmora.Game.Net.Api;

namespace Velmora.Game.Clubs.Core.Senders;

/// <summary>Asks for the club's chat.</summary>
public interface IGetChatSender : ICommandSenderLogic;
