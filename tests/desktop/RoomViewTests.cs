using System.Numerics;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Effects;
using Velmora.Game.Rooms.Scene.Ui;
using Velmora.Game.Rooms.Scene.Ui.Images;
using Xunit;
using static Velmora.Tests.Desktop.Furnishing;
using static Velmora.Tests.Desktop.RoomGame;

namespace Velmora.Tests.Desktop;

public sealed class RoomViewTests
{
    private static float gapAtTheRight => room.scrollRules.bounds.max.X - RoomView.camera!.worldRect.max.X;

    [Fact]
    public void theRoomFollowsADragToItsEdgeAndATapMovesNothing() => play(null, async game =>
    {
        await game.drag(new Vector2(700, 600), new Vector2(708, 600));
        Assert.Equal(0, cameraX);
        await game.drag(new Vector2(700, 600), new Vector2(484, 500));
        await game.seconds(1);
        Assert.Equal(2, cameraX, 0.25);
        Assert.Equal(0, RoomView.camera!.transform.position.Y);
        await game.drag(new Vector2(1200, 600), new Vector2(200, 600));
        Assert.Equal(0, gapAtTheRight, 0.001);

        // Let go over a button, which is no reason to shoot away.
        await game.drag(new Vector2(1100, 400), game.placeOf(game.find("RoomHud/Play/Body")));
        var released = cameraX;
        await game.seconds(1);
        Assert.Equal(released, cameraX);
    });

    [Theory]
    [InlineData(1440, 2376), InlineData(2376, 1440)]
    public void aMoveEndsAtTheEdgeOfTheWindowAsItIsThen(int before, int after) => play(null, async game =>
    {
        var (camera, hasEnded) = (game.find<CameraActions>(), false);
        Screen.resize(before, 1080);
        camera.moveTo(new Vector3(20, 0, 0), CameraMoveComponent.CameraMoveType.OPEN_BOX, useFinishCallback: false);
        camera.ensureMoveEnded(() => hasEnded = true);
        await game.seconds(0.3f);
        Screen.resize(after, 1080);
        while (!hasEnded)
        {
            Assert.True(gapAtTheRight > -0.001f);
            await game.frames();
        }
        Assert.Equal(0, gapAtTheRight, 0.001);
        camera.startZoom();
        await game.seconds(1.2f);
        // As large as the room fills the window.
        Assert.Equal(room.scrollRules.bounds.height, RoomView.camera!.worldRect.height, 0.001);
    });

    [Fact]
    public void thePaletteNearestToTheCameraIsTheOneToGoToWhenNoneIsInView() => play(null, async game =>
    {
        await furnishUpTo(game, 1, null);
        await game.tap("PaletteButton");
        await game.seconds(1);
        var (camera, pins) = (game.find<CameraActions>(), game.world.findAll<RoomItemIcon_ItemHaveVariants>().Take(3).ToArray());
        foreach (var (pin, x) in pins.Zip([60f, -30f, -40f]))
            pin.transform.position = new Vector3(cameraX + x, 0, 0);
        Assert.True(camera.isNeedToMoveToNearestPalette(pins, out var distance, out var nearest));
        Assert.Equal((30, 1), (distance, nearest));
        pins[2].transform.position = new Vector3(cameraX, 0, 0);
        Assert.False(camera.isNeedToMoveToNearestPalette(pins, out _, out _));
    });

    [Fact]
    public void theEyeShowsTheRoomAndNothingElseHoweverHastilyItIsClosed() => play(null, async game =>
    {
        var usual = RoomView.camera!.worldRect.width;
        foreach (var seconds in new[] { 2.5f, 0.5f })
        {
            await game.tap("ShowFullRoom");
            await game.seconds(seconds);
            Assert.Equal(usual, RoomView.camera!.worldRect.width, 0.001);
            Assert.NotEqual("Shown", game.find("CoinsMeter").get<Animator>()!.stateName("Place"));
            await game.tap("HideFullRoom");
            await game.seconds(2.5f);
            Assert.Equal(usual, RoomView.camera!.worldRect.width, 0.001);
        }
        await enterLevel(game);
    });

    [Fact]
    public void aLevelThatBeginsWhileTheWholeRoomIsSeenEndsThatView() => play(null, async game =>
    {
        var usual = RoomView.camera!.worldRect.width;
        await game.tap("ShowFullRoom");
        await game.seconds(1.5f);
        GameSession.getModel().runCommand("gotoGame");
        await game.shown("StartLevelPopup");
        await game.seconds(0.5f);
        await game.tap("StartLevel");
        await game.shown("LevelView");
        await game.gone("SceneTransitionScreen");
        Assert.Null(game.reachable("HideFullRoom"));
        await game.seconds(1);
        await leave(game);
        await game.gone("LevelView");
        await game.gone("SceneTransitionScreen");
        await game.seconds(2);
        Assert.Equal(usual, RoomView.camera!.worldRect.width, 0.001);
        Assert.NotNull(game.reachable("ShowFullRoom"));
    });

    [Fact]
    public void aPopupOverTheBlueprintBringsNoButtonsBack() => play(null, async game =>
    {
        await game.tap("Blueprint/Body/Button");
        await game.seconds(2);
        GameSession.getModel().runCommand("showSettingsPopup");
        await game.seconds(1);
        await game.tap("SettingsPopup/Panel/Close");
        await game.gone("SettingsPopup");
        await game.seconds(1);
        Assert.Null(game.reachable("Play/Body"));
        await game.tap("CloseBlueprint");
        await enterLevel(game);
    });

    [Fact]
    public void theBlueprintUnrollsFromTheLeftAndIsGoneHoweverItIsInterrupted() => play(null, async game =>
    {
        room.showBlueprint(1);
        await game.seconds(0.5f);
        var open = game.find("BlueprintMask").get<SpriteMask>()!.worldBounds;
        Assert.Equal(room.scrollRules.bounds.min.X, open.min.X, 0.01);
        Assert.Equal(game.find("rollPaper").transform.position.X, open.max.X, 0.01);
        room.hideBlueprint();
        await game.seconds(0.3f);
        room.showBlueprint(1);
        await game.seconds(1.2f);
        Assert.All(room.currentRoom.bluePrint!, strip => Assert.True(strip.enabled));
        room.hideBlueprint();
        await game.seconds(1.2f);
        Assert.DoesNotContain(room.currentRoom.bluePrint!, strip => strip.enabled);
        Assert.Null(World.current.find("BlueprintMask") ?? World.current.find("rollPaper"));
    });

    /// <summary>In a window of an odd width the middles of pixels lie where its strips meet.</summary>
    [Theory]
    [InlineData(1440), InlineData(1439), InlineData(2399)]
    public void nothingOfTheRoomShowsThroughTheBlueprint(int width) => play(null, async game =>
    {
        Screen.resize(width, 1080);
        room.showBlueprint(1);
        await game.seconds(1.2f);
        // Texts are drawn for the new size as soon as they have been seen in it.
        Screenshot.take().Dispose();
        using var overTheRoom = Screenshot.take();
        game.find(RoomConstants.STATIC_OBJECTS).setActive(false);
        game.find(RoomConstants.FURNITURE_KEY).setActive(false);
        using var overNothing = Screenshot.take();
        Assert.True(overNothing.pixels.GetPixelSpan().SequenceEqual(overTheRoom.pixels.GetPixelSpan()));
    });

    [Fact]
    public void theFairyDustArrivesOnceWhateverWayItTakes() => play(null, async game =>
    {
        var dust = game.find<FairyDust>();
        foreach (var type in Enum.GetValues<FairyDust.FLY_TYPE>())
            foreach (var target in new Vector3[] { new(10, 4.9f, 0), new(0.5f, 0, 0), default })
            {
                var arrivals = 0;
                dust.endFlyCallback = () => arrivals++;
                dust.prepareFlying(default, target, type);
                dust.startFly();
                await game.seconds(4);
                Assert.True(arrivals == 1 && Vector2.Distance(dust.transform.position.AsVector2(), target.AsVector2()) < 0.5f,
                    $"{type} to {target}");
            }

        var arrival = game.find<RoomEffectsManager>().sendFairyDustToTarget(default, new Vector3(10, 0, 0));
        await game.seconds(0.45f);
        Assert.False(arrival.IsCompleted);
        await game.seconds(0.1f);
        Assert.True(arrival.IsCompleted);
    });

    [Fact]
    public void crystalsCountUpAsTheyReachTheWallet() => play(null, async game =>
    {
        var (meter, counts, hasEnded) = (game.find("CrystalsMeter/Body/Value").get<Label>()!, new List<string>(), false);
        game.find<RoomEffectsManager>()
            .showRewardAppearEffect(default, new CurrencyItem(CurrencyTypes.CRYSTALS, 40), () => hasEnded = true);
        await game.seconds(0.3f);
        await game.until(() =>
        {
            counts.Add(meter.text);
            return hasEnded;
        }, "the crystals");
        Assert.Equal(["260", "270", "280", "290", "300"], counts.Distinct());
    });

    [Fact]
    public void stillPicturesShowTheRoomAndFurnitureThatHasNoIcon() => play(null, async game =>
    {
        game.find<CameraActions>().makeScreenshot();
        var still = CameraScreenshotComponent.screenShotTexture!;
        var door = still.pixels.GetPixel(still.width / 2, still.height / 2);
        Assert.True(door.Red > 200 && door.Green < 160, $"The door is {door}.");

        var swing = room.getItem("asset_2")!.getSpritesData()[3];
        var frame = new SceneObject("Frame").transform;
        new InsideVariantsPopup_ImagesCreator().createImage(swing, frame);
        var picture = frame.sceneObject.getInChildren<RawImage>()!.texture!;
        Assert.InRange(picture.pixels.Pixels.Count(pixel => pixel.Alpha > 128), 2000, 256 * 256 / 2);
        Assert.Equal((false, RoomPrefab.LAYER), (swing.view.activeSelf, swing.view.layer));

        var flowers = room.getItem("asset_6")!.getSpritesData();
        var whole = new SceneObject("Whole").transform;
        (whole.isRect, whole.sizeDelta) = (true, new Vector2(200));
        new InsideVariantsPopup_ImagesCreator().createImage([.. flowers.Reverse()], whole);
        Assert.Equal(flowers.Reverse().OrderBy(x => x.getSortingOrder()).Select(x => x.sprite),
            whole.sceneObject.getAllInChildren<Image>().Select(x => x.sprite));
        await game.frames();
    });
}
