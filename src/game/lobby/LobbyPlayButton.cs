using Velmora.Game.Core.Sound;

namespace Velmora.Game.Lobby;

/// <summary>Takes one press, until the button is shown anew.</summary>
public sealed class LobbyPlayButton : Component
{
    private Button? _button;

    public void Pressed()
    {
        if (_button != null)
            _button.interactable = false;
        SoundManager.play(UISoundKeys.POP_UP_CLOSE);
    }

    /// <summary>Takes the next press, since the last one has led nowhere yet.</summary>
    public void release()
    {
        if (_button != null)
            _button.interactable = true;
    }

    protected override void onCreated() => _button = get<Button>();

    protected override void onEnabled() => release();
}
