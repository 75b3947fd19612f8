using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Level;
using Velmora.Tools.Life;
using Xunit;

namespace Velmora.Tests.Desktop;

/// <summary>A sample of "tools/life", where a failing seed can be lived again, and proof that it finds what it looks for.</summary>
public sealed class LifeTests
{
    private static T get<T>() => GameSession.getServiceLocator().getService<T>();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void someDaysInTheGameMeetNoFault(ulong seed) => Assert.Null(live(seed, 3, static _ => { }));

    [Fact]
    public void aRewardThatIsPaidTwiceIsFound() => Assert.Contains("was given 2 times", live(2, 20, static game => whenReady(game, static () =>
    {
        var isAgain = false;
        get<IRewardManager>().onRewardApplied += (id, source, _) =>
        {
            isAgain = !isAgain;
            if (isAgain)
                get<IRewardManager>().applyReward(id, source);
        };
    })));

    [Fact]
    public void coinsThatNobodyOwesAreFound() => Assert.Contains("COINS were paid", live(2, 5, static game => whenReady(game, static () =>
        World.current.delays.add(20, true, static () => get<ICurrencyManager>().add(CurrencyTypes.COINS, 5)))));

    [Fact]
    public void aPopupThatCannotBeClosedIsFound() => Assert.Matches("Play can't be reached|anything to do", live(2, 10, static game => game.world.onPhase(FramePhase.Frame, () =>
    {
        foreach (var control in game.world.find<StartLevelPopup>()?.sceneObject.getAllInChildren<Control>() ?? [])
            control.interactable = false;
    })));

    private static string? live(ulong seed, int days, Action<GameDriver> plant)
    {
        using var life = new Life(seed, Path.Combine(Path.GetTempPath(), "velmora-life")) { plant = plant };
        return life.live(days);
    }

    private static void whenReady(GameDriver game, Action act) => game.until(static () => GameSession.getServiceLocator()?.hasService<IRewardManager>() == true, "the login", 60)
        .ContinueWith(_ => act(), TaskScheduler.FromCurrentSynchronizationContext());
}
