using Velmora.Game.Core.Ui;

namespace Velmora.Spare.Core;

/// <summary>
/// For a device without a keyboard on its screen: answers at once, with no text. The game uses
/// <see cref="TouchKeyboardListener"/>.
/// </summary>
public sealed class PCKeyboardListener : Component, IKeyboardInputListener
{
    public static IKeyboardInputListener Create() => new SceneObject("keyboard").add<PCKeyboardListener>();

    public void open(Action<string?>? onDonePressed) => onDonePressed?.Invoke(null);
}
