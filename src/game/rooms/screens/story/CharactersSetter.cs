/*
 * Looks up who lives in the current room and puts their pictures into two images. setCharacters
 * starts the work and doesn't wait, while setCharactersAsync can be awaited. Services,
 * configuration and pictures are each waited for, and the component may be destroyed meanwhile, so
 * that is checked before its images are touched.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Registry;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>Shows the two characters of the current room on a screen.</summary>
public sealed class CharactersSetter : Component
{
    [Field] private Image _leftCharacter = null!;
    [Field] private Image _rightCharacter = null!;
    [Field] private CharactersProvider _charactersProvider = null!;

    public void setCharacters() => setCharactersAsync().forget();

    public async Task setCharactersAsync()
    {
        // A room without configuration leaves both images as they were.
        if (await getCharacters() is not { } characters || isDestroyed)
            return;
        var (left, right) = (_charactersProvider.getCharacter(characters.left), _charactersProvider.getCharacter(characters.right));
        // Both pictures are made ready before either is shown, so that the two appear together.
        await Sprites.prepare([left, right]);
        if (isDestroyed)
            return;
        show(_leftCharacter, left);
        show(_rightCharacter, right);
    }

    /// <summary>Null for a room that the configuration doesn't have.</summary>
    private static async Task<(StoryDialogCharacters left, StoryDialogCharacters right)?> getCharacters()
    {
        var services = GameSession.getServiceLocator();
        // The update has to end before the room is read, or its characters could come from the
        // older configuration.
        await (await services.awaitServiceAsync<IConfigMonitor>()).ensureConfigsUpdatedAsync();
        var rooms = await services.awaitServiceAsync<IRoomManager>();
        var configs = await services.awaitServiceAsync<IConfigProvider>();
        return configs.getConfig<RoomsConfig>().getRoom(rooms.currentRoomId) is { } room
            ? (room.characters.left.character, room.characters.right.character)
            : null;
    }

    /// <summary>
    /// Without a picture the whole object is switched off, as an image with no sprite has nothing
    /// to show. A later call with a picture switches it on again.
    /// </summary>
    private static void show(Image image, Sprite? character)
    {
        image.sprite = character;
        image.sceneObject.setActive(character != null);
    }
}
