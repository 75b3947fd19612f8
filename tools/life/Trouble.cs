using Velmora.Engine;
using Velmora.Game.Net.Transport;
using Velmora.Tools.Reliability;

namespace Velmora.Tools.Life;

/// <summary>What goes wrong around a player: a bad line, a computer that sleeps, a clock that is set.</summary>
public sealed class Trouble(GameDriver game, Chance chance)
{
    private const int LONGEST_SILENCE = 20;

    /// <summary>Its own, so that what the line loses never changes what the player does.</summary>
    private readonly Chance _chanceOfLine = new(chance.next());

    private FaultySocketClient? _line;

    /// <summary>Puts a line that loses things between the game and its server.</summary>
    public void plug()
    {
        var connect = SocketClients.create;
        SocketClients.create = address => _line = new FaultySocketClient(connect(address), _chanceOfLine) { dropChance = 0.01 };
    }

    /// <summary>Maybe does something; says what.</summary>
    public async Task<string?> strike()
    {
        switch (chance.range(0, 400))
        {
            case 0 or 1 when _line is { } line:
                line.cut();
                await game.seconds(chance.range(1, LONGEST_SILENCE));
                line.restore();
                return "the line was down";
            case 2:
                game.world.clock.shift += TimeSpan.FromHours(chance.range(0.1f, 30));
                return "the computer slept";
            case 3:
                game.world.clock.shift -= TimeSpan.FromHours(chance.range(0.1f, 5));
                return "the clock was set back";
            case 4 or 5:
                game.world.setPaused(true);
                await game.seconds(chance.range(0.1f, 2));
                game.world.setPaused(false);
                return "the window was away";
            default:
                return null;
        }
    }
}
