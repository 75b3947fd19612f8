using Velmora.Server.Clubs.Help;

namespace Velmora.Server.Clubs.Commands;

/// <summary>Asks the club for lives.</summary>
public sealed class AskForLives() : AskCommand(HelpKind.lives);
