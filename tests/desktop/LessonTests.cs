using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Scene;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Ui.Level.Tutorial;
using Velmora.Game.Ui.Level.Tutorial.Steps;
using Xunit;

namespace Velmora.Tests.Desktop;

public class LessonTests
{
    [Fact]
    public void look() => play(async game =>
    {
        for (var n = 1; n <= 5; n++)
        {
            await enterLevel(game, n);
            var s = 0;
            while (lessons.getCurrentTutorialStep() is { } step)
            {
                await game.shown("TutorialPopup");
                await game.seconds(1.75f);
                game.savePicture($"/tmp/lp/lesson{n}_{s}.png", 1440, 1080);
                game.savePicture($"/tmp/lp/lesson{n}_{s}w.png", 1920, 1080);
                if (step is SwitchEntitiesStep)
                {
                    var hand = game.find<TutorialPalmController>().palmInstance!;
                    var from = hand.transform.parent!.sceneObject;
                    var arrow = hand.child("Arrow")!.transform.localPosition;
                    var cell = from.name.Split('_');
                    var to = game.find($"Cell_{int.Parse(cell[1]) + Math.Sign(arrow.X)}_{int.Parse(cell[2]) - Math.Sign(arrow.Y)}");
                    await game.drag(from, to);
                    await game.seconds(0.1f);
                    game.savePicture($"/tmp/lp/lesson{n}_{s}x.png", 1440, 1080);
                }
                else
                    await game.tap("TutorialPopup/Everywhere");
                await game.until(() => lessons.getCurrentTutorialStep() != step, "the next step");
                s++;
            }
            await game.seconds(1);
            game.savePicture($"/tmp/lp/lesson{n}_end.png", 1440, 1080);
            game.find<GameManager>().exitLevel();
            await game.gone("LevelView");
        }
    });

    private static TutorialManager lessons => World.current.find<TutorialManager>()!;

    private static LevelController level => World.current.find<GameManager>()!.levelController!;

    private static void play(Func<GameDriver, Task> story) => GameDriver.play(async game =>
    {
        DesktopGame.start(game.world);
        await game.tap("Accept");
        await game.shown("Play");
        await game.gone("SceneTransitionScreen");
        await game.seconds(1.5f);
        await game.tap("Play");
        await game.until(static () => SceneSwitcher.current == nameof(Scenes.RoomScene), "the room");
        await game.until(static () => RoomSceneManager.findInstance() is { isRoomInited: true }, "the room to be ready");
        await game.gone("SceneTransitionScreen");
        await story(game);
    });

    private static async Task enterLevel(GameDriver game, int number)
    {
        GameSession.getServiceLocator().getService<ILevelProgression>().setCurrentLevel(number, 1);
        game.find<GameManager>().playNextLevel();
        await game.until(static () => level.isFullyGenerated, "the field");
    }
}
