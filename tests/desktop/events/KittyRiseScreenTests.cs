/*
 * Checks the climb's popup and its context on given data, without playing a level. The first test
 * hands rewards, platforms and progress straight to the popup and reads back goals, balloons, bar,
 * badge and cat. The second puts data in through `IKittyRiseDataSetter` or `playHistory` and asks
 * `climb` whether the icon may open and which face is due. `climb` is looked up in the session's
 * model at each use.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Rewards.Hints;
using Velmora.Game.Events.Kitty;
using Velmora.Game.Events.Kitty.Screens;
using Velmora.Game.Ui.Binding;
using Xunit;

namespace Velmora.Tests.Desktop.Events;

/// <summary>What the popup of the kitty rise makes of a given state.</summary>
public sealed class KittyRiseScreenTests : IDisposable
{
    private readonly EventLife _life = new("kittyRise", "islandQuest");

    private static IModel model => GameSession.getModel();

    private static KittyRiseEventContext climb => model.getContext<KittyRiseEventContext>(KittyRiseEventContext.NAME)!;

    public void Dispose() => _life.Dispose();

    [Fact]
    public void theClimbShowsWhereTheCatIsAndEndsAtItsTop() => _life.sit(static async me =>
    {
        var game = me.game;
        var popup = climb.showKittyRiseDefaultPopup()!;
        popup.setRewards([262, 263, 265]);
        // Lengths of the steps, not heights: the goals come out at 3, 3 + 4 = 7 and 7 + 5 = 12. At
        // level 3 the first one is checked.
        popup.setPlatforms([3, 4, 5]);
        popup.showAt(3);
        popup.setBalloonsCount(2).forget();
        await game.seconds(0.7f);
        var goals = game.find("Goals").getAllInChildren<KittyRiseGoalComponent>().OrderBy(static one => one.lvl).ToList();
        Assert.Equal([(3, true), (7, false), (12, false)], goals.Select(static one => (one.lvl, one.sceneObject.child("Check")!.isActive)));
        var lives = Enumerable.Range(1, 3).Select(i => game.find($"Life{i}").get<Image>()!.sprite).ToList();
        // With two balloons, the first two pictures are alike and the third is the other one.
        Assert.Equal((true, false), (lives[0] == lives[1], lives[1] == lives[2]));
        // The bar goes by goals, not by wins: 600 at the first goal (3 wins) and 1200 at the
        // second (7 wins).
        Assert.Equal(600, game.find("Bar").get<Slider>()!.value);

        popup.initialize(3, 7);
        popup.setProgressBar(3);
        popup.startProgressBarAnimationAsync(3, 7).forget();
        // The bar has its final value as soon as the animation is started. What takes time is the
        // badge, which is followed below.
        Assert.Equal(1200, game.find("Bar").get<Slider>()!.value);
        var shown = new List<string>();
        for (var frame = 0; frame < 130; frame++)
        {
            // Notes the text just when it changes, so the list shows that the badge counts through
            // each level without a skip or a step back. The empty list gives null, so the first
            // text is noted as well.
            if (shown.LastOrDefault() != textOf(game, "Badge/Level"))
                shown.Add(textOf(game, "Badge/Level"));
            await game.frames();
        }
        Assert.Equal(["3", "4", "5", "6", "7"], shown);

        await popup.moveToPlatformAsync(7);
        await game.seconds(4.5f);
        Assert.Equal(1270, game.find<KittyRisePopupCatAnimationComponent>().transform.anchoredPosition.Y, 0.5);
        var scene = game.find("Panel/Scene").transform;
        for (var drag = 0; drag < 2; drag++)
            await game.drag(new Vector2(100, 900), new Vector2(100, 100), 0.2f);
        await game.seconds(2);
        Assert.Equal(-1800, scene.anchoredPosition.Y, 1f);

        // Sorted by level, so index 2 is the goal at 12, to which the last of the three rewards
        // belongs.
        goals[2].onClick();
        Assert.Equal("x100", RewardHintController.instance.sceneObject.getAllInChildren<Label>()[0].text);
        Assert.Equal(["1 liv!", "2 lives"],
            new[] { 1, 2 }.Select(static lost => KittyRisePopupCatAnimationComponent.formatLoseText("{0} lives", lost)));
    });

    [Fact]
    public void aClimbThatIsOverSaysSoAndOneThatIsPaidIsNotOpened() => _life.sit(static async me =>
    {
        var setter = EventPlayer.get<IKittyRiseDataSetter>();
        var running = new KittyRiseData
        {
            id = 5, available = true, cooldown = 100, totalProgression = 1,
            platforms = new Dictionary<string, GetKittyRiseCommand.Response.Platform> { ["1"] = new() { level = 2, rewardId = 262 } },
        };
        // The one platform takes 2 wins. At its top the icon opens just while a reward is still to
        // be applied, whereas a climb without data can be opened.
        foreach (var (data, canOpen) in new[]
        {
            (running, true), (running with { totalProgression = 2 }, false),
            (running with { totalProgression = 2, rewardToApply = 262 }, true), (KittyRiseData.Empty, true),
        })
        {
            setter.setData(data);
            Assert.Equal((canOpen, data == KittyRiseData.Empty), (climb.canPressBtnIcon, model.getValue<bool>("kittyRiseData.empty")));
        }

        climb.showKittyRiseJoinPopup();
        model.runCommand("kittyRise.nextBtnPressed");
        Assert.False(climb.joinActive);
        // The cooldown of 0 comes last on purpose of the final check: its face is the one that has
        // to be on the screen afterwards.
        foreach (var (cooldown, face) in new[] { (100, KittyRiseStatusState.Default), (0, KittyRiseStatusState.TimeIsOver) })
        {
            await new KittyRiseAnimationHandler().playHistory(new KittyRiseSaveData(), running with { cooldown = cooldown });
            Assert.Equal(face, climb.statusState);
        }
        await me.game.shown("TimeIsOver");
    });

    private static string textOf(GameDriver game, string label) => game.find(label).get<Label>()!.text;
}
