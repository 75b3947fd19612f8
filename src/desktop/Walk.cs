using Velmora.Game.App.Scenes;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Desktop;

/// <summary>The steps of a player who takes their time, for measuring the game in its window.</summary>
internal static class Walk
{
    public static async Task pressCalmly(this GameDriver game, string button)
    {
        await game.shown(button);
        await game.seconds(1);
        await game.tap(button);
    }

    /// <summary>From the start into the room, past the terms, the lessons and the story.</summary>
    public static async Task enterRoom(this GameDriver game)
    {
        game.world.settings.setInt(TermsAndConditions.ACCEPT_TERMS_AND_CONDITIONS, 1);
        game.world.settings.setInt("TutorialEnabled", 0);
        game.world.settings.setInt(RoomStory.SETTING, 0);
        await game.shown("SceneTransitionScreen", 30);
        await game.passCurtains();
        await game.pressCalmly("Play");
        await game.passCurtains();
    }

    public static async Task passCurtains(this GameDriver game)
    {
        await game.shown("SceneTransitionScreen");
        await game.gone("SceneTransitionScreen", 30);
        await game.seconds(1);
    }
}
