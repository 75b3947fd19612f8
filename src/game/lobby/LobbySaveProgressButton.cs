using Velmora.Game.Core.Sound;

namespace Velmora.Game.Lobby;

/// <summary>The sound of the button that keeps the progress safe.</summary>
public sealed class LobbySaveProgressButton : Component
{
    public void Pressed() => SoundManager.play(UISoundKeys.POP_UP_CLOSE);
}
