/*
 * Follows a stored Apple sign-in through starts of the game and through its withdrawal. The
 * world's settings hold the id and name, and each start() builds a new manager over the same
 * settings, platform and server, as a restart would. The simulated platform and server answer
 * within the call, so results can be checked without waiting for them.
 */
using Velmora.Engine;
using Velmora.Game.Account.Social;
using Velmora.Game.Account.Social.Apple;
using Velmora.Game.Net.Transport;
using Xunit;

namespace Velmora.Tests.Game.Account.Social;

/// <summary>On a platform that has Sign in with Apple.</summary>
public sealed class AppleSignInTests : IDisposable
{
    private readonly World _world = new();
    private readonly Platform _platform = new();
    private readonly Server _server = new();

    public AppleSignInTests()
    {
        // Stored with a dot but expected back as "a_b": the manager replaces the dot in the id it
        // hands out.
        _world.settings.setText("AppleID", "a.b");
        _world.settings.setText("AppleUsername", "Ann");
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// A transferred credential counts like an authorized one; the other two states clear id and
    /// name together.
    /// </summary>
    [Theory]
    [InlineData(CredentialState.Authorized, "a_b", "Ann")]
    [InlineData(CredentialState.Transferred, "a_b", "Ann")]
    [InlineData(CredentialState.Revoked, "", "")]
    [InlineData(CredentialState.NotFound, "", "")]
    public void anIdIsForgottenAtTheStartWhenItIsNoLongerThePlayers(CredentialState state, string id, string name)
    {
        _platform.state = state;
        var apple = start();
        Assert.Equal((id, name, id != ""), (apple.getSignInWithAppleID(), apple.getUserName(), apple.hasCredential()));
    }

    [Fact]
    public void whoWithdrawsTheirRightIsUnlinkedOnceAndSignedOutAtTheNextStart()
    {
        var told = new List<string>();
        start().onCredentialRevoked += told.Add;
        _platform.revoke("withdrawn");
        // The withdrawal is followed by one frame before anything is checked, so handling it may
        // be put off until then.
        _world.frame();
        Assert.Equal(["withdrawn"], told);
        Assert.Equal([AppleDisconnectionCommand.name], _server.asked);

        // The platform still reports Authorized here, so the missing credential is due to what the
        // withdrawal left behind, not to a new answer.
        Assert.False(start().hasCredential());
    }

    /// <summary>
    /// The last two dependencies are null, so tests may only take paths that don't touch them.
    /// </summary>
    private SignInWithAppleManager start() => new(_platform, _server, new DeviceIdentifierProvider(), null!, null!);

    private sealed class Platform : IAppleAuthManager
    {
        public CredentialState state = CredentialState.Authorized;

        public event Action<string>? credentialsRevoked;

        public bool isCurrentPlatformSupported => true;

        public void revoke(string message) => credentialsRevoked?.Invoke(message);

        public void getCredentialState(string userId, Action<CredentialState> onState, Action<string> onError) => onState(state);

        /// <summary>
        /// Signing in anew ends in an error, so no test can gain a credential this way.
        /// </summary>
        public void loginWithAppleId(Action<AppleCredential> onSuccess, Action<string> onError) => onError("cancelled");
    }

    private sealed class Server : ICommandSender
    {
        public readonly List<string> asked = [];

        public void sendCommand(BaseServerCommand command, IResponseHandler responseHandler)
        {
            // Noted before the answer goes out, so the list keeps the order of asking even if the
            // handler sends another command.
            asked.Add(command.getCommandName());
            responseHandler.handleResponse(command.getCommandName(), "{}");
        }
    }
}
