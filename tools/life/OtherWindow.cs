using Velmora.Desktop;
using Velmora.Engine;
using Velmora.Game.Account.Login;
using Velmora.Game.Net.Transport;
using Velmora.Server;
using Velmora.Server.Local;

namespace Velmora.Tools.Life;

/// <summary>
/// The game in a window that stands open on the player's other installation, connected to the same server. It has a thread of its own,
/// but the frames of both games pass by turns: so the same seed always lives the same life.
/// </summary>
public sealed class OtherWindow
{
    public const string QUESTION = "The player is asked which progress to go on with";

    /// <summary>What a game logs where its player has collected a prize in the other window.</summary>
    public const string COLLECTED_THERE = "response.status_code: REWARD_IS_NOT_AVAILABLE";

    private readonly SemaphoreSlim _mayGoOn = new(0);
    private readonly SemaphoreSlim _hasPassed = new(0);
    private int _actsLeft;
    private bool _isClosing;
    private bool _isOver;

    /// <param name="first">The game in the other window, with which this one goes on.</param>
    /// <param name="server">The server of both.</param>
    /// <param name="folder">Where the installation keeps its files.</param>
    /// <param name="chance">Decides what is done there.</param>
    /// <param name="habits">How the player lives.</param>
    /// <param name="book">Keeps this window's accounts.</param>
    /// <param name="acting">Told what is done.</param>
    public OtherWindow(World first, GameServer server, string folder, Chance chance, Habits habits, AccountBook book, Action<string> acting)
    {
        var options = new WorldOptions
        {
            dataFolder = folder, cacheFolder = Path.Combine(folder, "cache"), startUtc = first.clock.utcNow, seed = chance.next(),
        };
        var thread = new Thread(() => run(game => live(game, server, new Resident(game, chance, habits), book, acting), options)) { IsBackground = true };
        first.onPhase(FramePhase.EndOfFrame, letAFramePass);
        thread.Start();
    }

    /// <summary>What went wrong there, or null.</summary>
    public string? fault { get; private set; }

    /// <summary>Whether the game stands there, ready for the next level, or has ended.</summary>
    public bool isIdle { get; private set; }

    /// <summary>Lets the player do some things there.</summary>
    public void play(int acts) => (_actsLeft, isIdle) = (acts, false);

    public void close() => (_isClosing, isIdle) = (true, false);

    private void letAFramePass()
    {
        if (_isOver)
            return;
        _mayGoOn.Release();
        _hasPassed.Wait();
    }

    private void run(Func<GameDriver, Task> story, WorldOptions options)
    {
        _mayGoOn.Wait();
        try
        {
            GameDriver.play(story, options, longest: 7200);
        }
        catch (Exception failure)
        {
            fault = "In the other window: " + (failure is DriverFailure ? failure.Message : failure.ToString());
        }
        (_isOver, isIdle) = (true, true);
        _hasPassed.Release();
    }

    private async Task live(GameDriver game, GameServer server, Resident resident, AccountBook book, Action<string> acting)
    {
        Life.expectErrors(game);
        game.expectError(COLLECTED_THERE);
        DesktopGame.start(game.world);
        ClientServerUtils.SIGN_SALT = server.options.signSalt;
        SocketClients.create = _ => new LocalSocketClient(server);
        SocketClients.createForTracking = SocketClients.create;
        Web.handler = new LocalWebHandler(server);
        game.world.onPhase(FramePhase.EndOfFrame, () =>
        {
            _hasPassed.Release();
            _mayGoOn.Wait();
        });
        book.attach(game.world);
        resident.acting += acting;
        while (!_isClosing)
        {
            if (isIdle)
            {
                await game.frames();
            }
            else if (_actsLeft-- > 0)
            {
                await resident.act();
            }
            else
            {
                await resident.comeToPlay();
                await Life.tellServer(game);
                isIdle = true;
            }
            if ((game.firstError ?? book.fault ?? findQuestion(game.world)) is { } wrong)
                throw new DriverFailure(wrong);
        }
    }

    /// <summary>Who plays in one open window after the other has nothing to choose.</summary>
    public static string? findQuestion(World world) =>
        world.find<AccountConflictPopup>() == null ? null : QUESTION;
}
