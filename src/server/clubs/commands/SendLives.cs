using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Sends a life to a member who has asked.</summary>
public sealed class SendLives() : AnswerCommand(HelpKind.lives);
