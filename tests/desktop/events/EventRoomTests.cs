using System.Numerics;
using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Hints;
using Velmora.Game.Events;
using Velmora.Game.Events.Credits.Screens;
using Velmora.Game.Events.Cup;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Game.Events.Framework.Selection;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Rush;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Screens.Story;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

public sealed class EventRoomTests : IDisposable
{
    private readonly EventLife _life = new("designersCup", "starRush");

    private static EventSelectionContext selection => GameSession.getModel().getContext<EventSelectionContext>(EventSelectionContext.NAME)!;

    public void Dispose() => _life.Dispose();

    [Fact]
    public void theSelectionTakesExactlyTwoAndItsCountdownEndsInAnOffer() => _life.sit(async me =>
    {
        var status = EventPlayer.get<IEventsDataSetter>();
        // The last event can end while its icon is locked.
        EventsHub.find()!.disableIconInteractions();
        await EventPlayer.get<IGlobalEventFlowHandler>().executeReturningRoomAfterWinFlow();
        Assert.False(EventsHub.find()!.areIconsLocked);
        await me.game.tap("SelectionIcon/Main");
        await me.game.seconds(0.6f);
        status.setData(new[] { DesignersCup, KittyRise, Seahorse, IslandQuest, BirdieBounty }.Select(
            static type => new EventData(type, true, false, false, false, 0, 1)));
        var cards = me.game.find("Offers").getAllInChildren<Toggle>();
        foreach (var card in cards[..3])
            await me.game.tap(card.sceneObject);
        await me.game.tap(cards[3].sceneObject.child("Info")!);
        me.picture("selection-four", 1440);
        Assert.Equal([false, true, true, false], cards.Select(static card => card.isOn));
        Assert.True(selection.isSelectionAvailable);

        status.setData([new EventData(DesignersCup, true, false, false, false, 0, 1)]);
        Assert.Equal((false, true, false), (selection.isSelectionAvailable, selection.selectionMode, selection.isWayInShown));
        status.setData([new(DesignersCup, true, true, true, true, 600, 1), new(StarRush, true, true, false, true, 0, 1)]);
        Assert.False(selection.selectionMode);
        status.setData([new(DesignersCup, true, true, true, true, 600, 1), new(StarRush, true, true, true, true, 20, 1)]);
        Assert.Equal((true, "00:00:20"), (selection.availableInState, selection.timeToNextEvent));
        await me.game.seconds(18);
        // As after a level with one try that was lost.
        EventPlayer.get<ILevelProgression>().gotoNextLevel();
        Assert.Equal((true, "00:00:02"), (selection.availableInState, selection.timeToNextEvent));
        await me.game.seconds(2.5f);
        Assert.Equal((false, true), (selection.availableInState, selection.isWayInShown));
    });

    [Fact]
    public void theWinThatEndsARaceFliesItsIconInAndAChestIsPaidAfterTheTokens()
    {
        _life.replace("Server/Events/StarRush.json", """{"heatSize":7,"rules":{"fewestStars":1,"mostStars":1,"rewardId":211}}""");
        _life.sit(async me =>
        {
            await me.pickAndBegin(DesignersCup, StarRush);
            var paid = new List<RewardTypes>();
            EventPlayer.get<IRewardManager>().onRewardApplied += (_, source, _) => paid.Add(source);
            await RoomGame.enterLevel(me.game);
            RoomGame.level.levelHistory.chestRewards.Add(204);
            await RoomGame.win(me.game);
            await me.game.shown("Flights/Fly", 120);
            await me.game.seconds(0.9f);
            me.picture("icon-flight");
            Assert.Equal([false], me.game.world.findAll<EventIcon>().SelectMany(static icon => icon.sceneObject.getAllInChildren<Button>())
                .Select(static button => button.interactable).Distinct());
            await me.game.shown("ShowRewardsPopup");
            while (me.sees("ShowRewardsPopup"))
                await me.game.tap(me.game.placeOf(me.game.find("ShowRewardsPopup")) * 0.9f);
            await me.game.shown("UniversalRewardPopup");
            await me.game.seconds(1);
            me.picture("rush-gift");
            await me.comeToRest();

            Assert.All(me.game.world.findAll<EventIcon>(includeInactive: true),
                static icon => Assert.Equal((Vector3.One, true), (icon.getFlyTransform().localScale, icon.isMainIconActive)));
            Assert.Equal([RewardTypes.CHEST, RewardTypes.STAR_RUSH],
                paid.Where(static source => source is RewardTypes.CHEST or RewardTypes.STAR_RUSH));
            await me.openIcon(DesignersCup);
            await me.game.tap("Gift");
            me.picture("hint");
            Assert.True(RewardHintController.instance.isVisible);
        });
    }

    [Fact]
    public void tokensComeInTheirOrderAndThatOfAWaitingGiftAlsoWhenItsEventIsOver() => _life.sit(static async me =>
    {
        var (context, order, isCollected) =
            (GameSession.getServiceLocator().createWithInjection<EventsProgressionContext>(), new List<GameEventType>(), false);
        GameSession.getModel().registerContext(EventsProgressionContext.NAME, context);
        context.setFlyItem = new EventProgressFlyItemData(true, DesignersCup);
        context.availableEvents = [KittyRise, Seahorse, StarsEvent, ClubQuest];
        context.subcribeOnItemsCollected(() => isCollected = true);
        EventsHub.find()!.setEventRewardsActive(true);
        context.collectIcons();
        await me.game.until(() =>
        {
            order.AddRange(me.game.world.findAll<EventsProgressItemView>()
                .Where(static token => token.sceneObject.get<Animator>()!.stateName() == "Appear")
                .Select(static token => token.Type).Except(order));
            return isCollected;
        }, "the tokens to land");
        // Who is in no club has nothing to show for the quest.
        Assert.Equal([StarsEvent, DesignersCup, KittyRise, Seahorse], order);

        var level = GameSession.getModel().getContext<LevelComplexityContext>(LevelComplexityContext.NAME)!;
        foreach (var isSpecial in new[] { true, false })
        {
            level["isSpecialLevel"] = isSpecial;
            EventsHub.find()!.initialize();
            Assert.Equal(!isSpecial, EventsHub.find()!.getEventsPanel().sceneObject.activeSelf);
        }
    });

    [Fact]
    public void aTesterRewindsAndResetsBothEvents() => _life.sit(static async me =>
    {
        await me.pickAndBegin(DesignersCup, StarRush);
        await me.winQuickly(2);
        var rush = EventPlayer.get<IStarRushDataRequester>();
        Assert.True((await EventPlayer.get<IDesignersCupDataRequester>()
            .requestAsync(GetDesignersCupEventCommand.ActionType.Status, 300_000)).eventIsOver);
        Assert.Equal((2, false), await rush.requestStatusAsync() is var race ? (race.currentStars, race.finished) : default);

        Assert.True(await GameSession.getServiceLocator().createWithInjection<DesignersCupEventReseter>().resetAsync());
        Assert.Equal((false, false), (me.sees("DesignersCupIcon"), (await rush.resetAsync()).joined));
        Assert.Equal(-1, EventPlayer.get<IPlayerPersistenceManager>().player.designersCup.isIntroShownForEventId);
    });

    [Fact]
    public void thePopupsAboutCreditsAndCoinsOpenAndLeadOn() => _life.sit(static async me =>
    {
        var model = GameSession.getModel();
        EventPlayer.get<ICurrencyManager>().add(CurrencyTypes.ANIMATION_CREDITS, 3);
        var (unlocks, resets) = (0, 0);
        var offer = new AnimationCreditsUnlockPopupContext(static () => EventStage.popups, EventPlayer.get<ILocalizationManager>(),
            EventPlayer.get<IDialogMonitor>(), GameSession.Instance!, price: 25, isBottom: true)
        { unlock = () => unlocks++, reset = () => resets++ };
        model.registerContext(AnimationCreditsUnlockPopupContext.NAME, offer);
        var dialogue = StoryDialogPopup.open();
        offer.openUnlockPopup();
        await me.game.seconds(1);
        Assert.False(me.sees(nameof(AnimationCreditsUnlockPopup)));
        Assert.All(["watchText", "needToUnlockText"], text => Assert.Matches(@"(^| )25 ", (string)offer[text]!));
        dialogue.hideWithoutAnswer();
        await me.game.tap("Unlock");
        me.picture("credits-unlock");
        await me.game.press(Key.Escape);
        Assert.Equal((1, 1), (unlocks, resets));
        EventStage.popups.showPopup<AnimationCreditsNeedMorePopup>();
        await me.game.seconds(0.6f);
        me.picture("credits-more");
        offer.closeUnlockPopup();
        await me.comeToRest();

        // A box that was being opened is put away.
        List<string> heard = [];
        foreach (var message in new[] { RoomSceneEvents.END_OPEN_BOX_MODE, RoomSceneEvents.HIDE_BOX_ITEM })
            EventPlayer.get<IEventManager>().addListener(message, () => heard.Add(message));
        foreach (var meter in new[] { "AnimationCreditsMeter", "CoinsMeter" })
        {
            await me.game.seconds(1);
            await me.game.tap(meter + "/Body/Icon");
            await me.game.seconds(0.6f);
            me.picture(meter);
            heard.Clear();
            await me.game.tap("Buttons/Play");
            Assert.Equal([RoomSceneEvents.END_OPEN_BOX_MODE, RoomSceneEvents.HIDE_BOX_ITEM], heard);
            await me.game.shown("StartLevelPopup");
            await me.comeToRest();
        }
    });
}
