using Velmora.Game.App.Session;
using Velmora.Game.Economy.Payments;

namespace Velmora.Game.Account.Social;

/// <summary>What comes before a device leaves those with whom it shares the progress.</summary>
internal static class SignOut
{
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
