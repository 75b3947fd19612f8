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

    public static async Task passCurtains(this GameDriver game)
    {
        await game.shown("SceneTransitionScreen");
        await game.gone("SceneTransitionScreen", 30);
        await game.seconds(1);
    }
}
