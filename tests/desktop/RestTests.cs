using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Tests.Desktop;

[Collection(nameof(Long))]
public class RestTests
{
    [Fact]
    public void aRoomThatNobodyTouchesTakesHalfThePicturesUntilSomethingMoves() => RoomGame.play(null, async game =>
    {
        Screen.resize(320, 240);
        await countPictures(game, 1, hasFocus: true);
        Assert.InRange(await countPictures(game, 10, hasFocus: true), 290, 420);
        Assert.InRange(await countPictures(game, 2, hasFocus: false), 29, 31);

        // A spark that comes and goes.
        var (spark, isSparkling) = (new SceneObject("Spark").add<SpriteRenderer>(), true);
        spark.sprite = Sprites.load("Textures/UI/Lobby/lobby_smoke");
        game.world.onPhase(FramePhase.Frame, () => spark.sceneObject.setActive(isSparkling && !spark.sceneObject.isActive));
        Assert.InRange(await countPictures(game, 2, hasFocus: true), 118, 121);
        isSparkling = false;

        // As fast as a thing that is carried slowly.
        var thing = new SceneObject("Thing").add<SpriteRenderer>();
        thing.sprite = Sprites.load("Textures/UI/Lobby/lobby_smoke");
        _ = thing.transform.tweenLocalPosition(new Vector3(4, 0, 0), 3).ease(Ease.Linear);
        Assert.InRange(await countPictures(game, 2, hasFocus: true), 118, 121);
        await game.seconds(1);
        await countPictures(game, 1, hasFocus: true);
        Assert.InRange(await countPictures(game, 4, hasFocus: true), 115, 180);
    });

    /// <summary>Draws as the window does.</summary>
    private static async Task<int> countPictures(GameDriver game, float seconds, bool hasFocus)
    {
        var pacer = new FramePacer(60);
        var pictures = 0;
        for (var end = game.world.clock.realTime + seconds - 0.001; game.world.clock.realTime < end; pictures++)
        {
            Screenshot.take().Dispose();
            await game.frames(pacer.periodsToNextPicture(Drawing.current.motion.isCalm, hasFocus));
        }
        return pictures;
    }
}
