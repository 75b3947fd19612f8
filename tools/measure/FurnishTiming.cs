using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene;

namespace Velmora.Tools.Measure;

/// <summary>
/// Furnishes the porch and the kitchen in the game's window, or the whole of one room, and prints the longest frame of each step.
/// </summary>
/// <param name="room">The number of that room; null for the beginning of the other two.</param>
internal sealed class FurnishTiming(int? room) : Measurement
{
    private const double LONGEST_FRAME = 16;
    private const int COINS = 50000;

    private Spent _spent;
    private (double work, FrameCost cost, Spent spent) _longestOfStep;
    private double _longest;

    private static IServiceLocator services => GameSession.getServiceLocator();

    private static RoomSceneManager scene => RoomSceneManager.findInstance()!;

    public override void onPicture(FrameCost cost)
    {
        var (spent, work) = (Spent.now, cost.work - cost.showing);
        if (work > _longestOfStep.work)
            _longestOfStep = (work, cost, spent - _spent);
        _spent = spent;
    }

    protected override async Task walk(GameDriver game)
    {
        await game.enterRoom();
        services.getService<ICurrencyManager>().add(CurrencyTypes.COINS, COINS);
        if (room is { } id)
            await furnishRoom(game, id);
        else
        {
            await furnish(game, steps: 7);
            await enter(game, 3);
            await furnish(game, steps: 10);
        }
        isGood = _longest <= LONGEST_FRAME;
        Console.WriteLine($"{(isGood ? "good" : "BAD")}: most work of the main thread in one frame {_longest:f1} ms without the driver (at most {LONGEST_FRAME})");
    }

    private static async Task enter(GameDriver game, int id)
    {
        services.getService<IRoomManager>().setCurrentRoomId(id);
        services.getService<ISceneLoader>().loadScene(Scenes.RoomScene);
        await game.seconds(4);
    }

    /// <summary>Opens all but the last thing, after which the room celebrates.</summary>
    private async Task furnishRoom(GameDriver game, int id)
    {
        await enter(game, id);
        var room = scene.roomDataManager;
        var items = room.currentRoomConfig.buildItemSequence();
        // A keepsake would have to be won first.
        foreach (var keepsake in items.Where(static item => item.isSpecial))
            room.addSpecialItemToCurrentRoom(keepsake.id, 0);
        while (items.Count(item => !room.isRoomItemOpened(item.id)) > 1)
            await furnish(game, steps: 1);
    }

    private async Task furnish(GameDriver game, int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            await game.until(static () => World.current.find("Pick") != null || scene.getBox() != null
                || World.current.find("Apply") != null, "the next step");
            await game.seconds(1);
            var button = World.current.find("Apply") != null ? "Variant_1" : World.current.find("Pick") != null ? "Pick" : "BoxButton/Buy";
            _longestOfStep = default;
            await game.tap(button);
            await game.seconds(3);
            Console.WriteLine($"{button,-14}{_longestOfStep.work,6:f1} ms ({_longestOfStep.spent.describe(_longestOfStep.cost)})");
            _longest = Math.Max(_longest, _longestOfStep.work);
            if (button == "Variant_1")
            {
                await game.tap("Apply");
                await game.seconds(1.5f);
            }
            await takeWhatComes(game);
        }
    }

    /// <summary>Some things bring a gift, and one that could move asks whether it shall.</summary>
    private static async Task takeWhatComes(GameDriver game)
    {
        if (World.current.find("OpenGift") != null)
        {
            await game.pressCalmly("OpenGift");
            await game.pressCalmly("UniversalRewardPopup/Collect");
            await game.gone("UniversalRewardPopup");
        }
        if (World.current.find("AnimationCreditsUnlockPopup") != null)
            await game.pressCalmly("AnimationCreditsUnlockPopup/Column/Panel/Close");
    }
}
