using Velmora.Game.App.Scenes;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Tools.Measure;

/// <summary>The steps that all measurements have in common.</summary>
internal static class Walk
{
    /// <summary>From the start into the room, past the terms, the lessons and the story.</summary>
    public static async Task enterRoom(this GameDriver game)
    {
        game.world.settings.setInt(TermsAndConditions.ACCEPT_TERMS_AND_CONDITIONS, 1);
        game.world.settings.setInt(TutorialManager.ENABLED_SETTING, 0);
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
