using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.App.Session;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social;

/// <summary>What comes before a device leaves those with whom it shares the progress.</summary>
internal static class SignOut
{
    private const string KEY = "UnconfirmedSignOut", ADDRESSES_KEY = "UnconfirmedSignOutAddress";

    /// <summary>
    /// Whether the server still has to hear that the player has signed out of Facebook. Another host knows nothing of it, and can't pass it on.
    /// </summary>
    public static bool isUnconfirmed => unaware.Contains(EnvironmentLinks.SOCKET_API);

    private static StoredSettings settings => World.current.settings;

    /// <summary>The addresses of all that still have to hear of it.</summary>
    private static string[] unaware
    {
        get => settings.has(KEY) ? settings.getText(ADDRESSES_KEY, EnvironmentLinks.SOCKET_API).Split(' ') : [];
        set
        {
            if (value.Length == 0)
                settings.delete(KEY);
            else
                settings.setInt(KEY, value.Length);
            settings.setText(ADDRESSES_KEY, string.Join(' ', value));
        }
    }

    public static void begin() => unaware = [.. unaware.Union([EnvironmentLinks.SOCKET_API])];

    /// <summary>Also by another sign-in, which has taken the place of that one.</summary>
    public static void confirm()
    {
        if (!isUnconfirmed)
            return;
        unaware = [.. unaware.Except([EnvironmentLinks.SOCKET_API])];
        settings.save();
    }

    /// <summary>
    /// For another kind of sign-in: a server that has not heard of the sign-out would let whoever comes now into the home of those who were left.
    /// False where it takes too long. One that was silent is asked again.
    /// </summary>
    public static async Task<bool> waitUntilConfirmed()
    {
        GameSession.findService<IFacebookLoginService>()?.finishSignOut();
        var latest = World.current.clock.realTime + SocketCommandSender.PATIENCE;
        await Delay.until(() => !isUnconfirmed || World.current.clock.realTime > latest);
        return !isUnconfirmed;
    }

    /// <summary>
    /// Whatever is on its way belongs to all of them: a level that is not counted yet, a prize whose answer is missing. Afterwards the server
    /// would take it for another player's.
    /// </summary>
    public static async Task tellAll()
    {
        // Whoever closes the game before all answers have come leaves it to the others to ask for them.
        var uploaded = upload();
        if (GameSession.findService<IRewardClaims>() is { } claims)
            await claims.settle();
        await uploaded;
        await upload();
    }

    private static Task upload()
    {
        if (GameSession.Instance is not { isAuthProcessComplete: true } session)
            return Task.CompletedTask;
        var uploaded = new TaskCompletionSource();
        session.uploadUserData(_ => uploaded.TrySetResult());
        return uploaded.Task;
    }
}
