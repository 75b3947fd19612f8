using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Sends a ticket to a member who has asked.</summary>
public sealed class SendTickets() : AnswerCommand(HelpKind.tickets);
