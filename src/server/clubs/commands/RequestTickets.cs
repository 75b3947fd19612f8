using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Asks the club for tickets.</summary>
public sealed class RequestTickets() : AskCommand(HelpKind.tickets);
