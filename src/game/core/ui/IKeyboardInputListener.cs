namespace Velmora.Game.Core.Ui;

/// <summary>Lets the player type a text.</summary>
public interface IKeyboardInputListener
{
    /// <summary>
    /// Calls back with the text when the player is done, or with null where nobody can
    /// type; a later request takes the place of this one.
    /// </summary>
    void open(Action<string?>? onDonePressed);
}
