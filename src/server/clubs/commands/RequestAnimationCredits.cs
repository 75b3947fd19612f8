using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Asks the club for animation credits.</summary>
public sealed class RequestAnimationCredits() : AskCommand(HelpKind.animationCredits);
