using Velmora.Game.Lobby;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>The two in front of what a new room is to become.</summary>
public sealed class IntroDialogPopup : UnclosablePopup
{
    [Field] private LobbyBackgroundImageLoader _imageLoader = null!;

    protected override void onCreated()
    {
        base.onCreated();
        _imageLoader.loadImage();
        get<CharactersSetter>()?.setCharacters();
    }
}
