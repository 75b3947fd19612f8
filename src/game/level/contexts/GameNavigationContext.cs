using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Level.Contexts;

/// <summary>What the player can do about the course of a level.</summary>
public sealed class GameNavigationContext : DataContext
{
    public const string NAME = "gameNavigation";

    public GameNavigationContext() => commandNextLevel = static () => { };

    public Action commandNextLevel { get => getValue<Action>()!; set => setValue(value); }

    /// <summary>Ends the win sequence of the field at once; put in when it starts.</summary>
    public Action? skipWinflow { get => getValue<Action>(); set => setValue(value); }
}
