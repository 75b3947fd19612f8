using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Sends an animation credit to a member who has asked.</summary>
public sealed class SendAnimationCredits() : AnswerCommand(HelpKind.animationCredits);
