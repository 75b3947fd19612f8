/*
 * Presses at random through three sittings that lose replies and end in a kill, then checks that
 * luck and generator were paid the right number of times. The first sitting prepares the events
 * and notes the keys, a day passes, and the last sitting collects what is left. The count of
 * expected keys is shared by all sittings.
 */
using Velmora.Engine;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Generator;
using Velmora.Game.Events.Generator.Commands;
using Velmora.Game.Events.Luck;
using Velmora.Tools.Reliability;
using Xunit;
using static Velmora.Game.Events.GameEventType;

namespace Velmora.Tests.Desktop.Events;

public sealed class HastyEventPlayerTests : IDisposable
{
    private readonly EventLife _life = new("birdieBounty", "designersCup", "dailyLuck", "generator");

    public void Dispose() => _life.Dispose();

    [Theory]
    [InlineData(2)]
    public void randomPressesLostRepliesAndKillsPayLuckAndGeneratorOnceAndLeaveTheStreakWhole(ulong seed)
    {
        // One source of chance serves the presses, the losses and the kills, so a seed repeats the
        // same choices.
        var chance = new Chance(seed);
        var keys = 0;
        _life.sit(async me =>
        {
            await me.comeToRest();
            await me.pick(DesignersCup, BirdieBounty);
            await me.comeToRest();
            EventPlayer.get<ILimitedTimeGeneratorManager>().createGenerator(0);
            await me.winQuickly(5);
            keys = EventPlayer.get<ICurrencyManager>().getCurrency(CurrencyTypes.ANIMATION_CREDITS);
        });
        _life.away(24);
        for (var sitting = 0; sitting < 3; sitting++)
            _life.sit(async me =>
            {
                var (isAlive, rewards) = (true, EventPlayer.get<IRewardManager>());
                // Whoever presses at random also furnishes, and may find keys there.
                rewards.onRewardApplied += (id, source, _) =>
                    keys += isAlive && source != RewardTypes.TIME_LIMITED_GENERATOR ? rewards.getRewardById(id)?.animationCredits ?? 0 : 0;
                me.game.expectError("faced disconnect");
                // The command is checked first, so chance is drawn only for replies that may be
                // lost, about three in ten of them.
                me.line.loses = command => (command.Contains("Luck") || command.Contains("Generator") || command.Contains("Birdie"))
                    && chance.happens(0.3);
                await new RandomPresser(me.game, chance).press(chance.range(1, 15));
                // Up to a second or so of frames lets the kill fall at different points of a
                // request.
                await me.game.frames(chance.range(0, 60));
                me.kill();
                isAlive = false;
            });
        _life.sit(async me =>
        {
            await me.comeToRest();
            // Collects the generator's reward if no earlier sitting has.
            await me.game.tap("GeneratorIcon/Icon");
            await me.comeToRest();
            var player = BoosterGame.player;
            Assert.Equal((2, 1), (player.payments.paid.Count(static note => note.StartsWith(ClaimDailyLuckCommand.name)),
                player.payments.paid.Count(static note => note.StartsWith(ClaimGeneratorCommand.name))));
            // The handler leaves out the generator's keys, so its single payout of 2 is added
            // here.
            Assert.Equal(keys + 2, EventPlayer.get<ICurrencyManager>().getCurrency(CurrencyTypes.ANIMATION_CREDITS));
            Assert.True(EventPlayer.get<IBirdieBountyDataHolder>().getData().isInWinStreak());
        });
    }
}
