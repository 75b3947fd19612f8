/*
 * Gives Firebase the player's id once the dependency check has found it available. The call
 * returns at once; a bad status or an exception ends up in the log and not with the caller.
 */
namespace Velmora.Game.Tracking.Firebase;

/// <summary>Tells Firebase Analytics the player's number.</summary>
public static class FirebaseUserIdSetter
{
    private const string FAILURE = "[FirebaseUserIdSetter] error while setting up user id for firebase: ";

    public static void setUserId(string userId) => setUserIdAsync(userId).forget();

    private static async Task setUserIdAsync(string userId)
    {
        // Leaving early keeps a machine without Firebase quiet: the check would answer
        // UnavailableOther, which is logged below as a failure.
        if (FirebaseDependenciesResolver.firebase is not { } firebase)
            return;
        try
        {
            var status = await FirebaseDependenciesResolver.awaitDependenciesResolution();
            if (status == DependencyStatus.Available)
                firebase.setUserId(userId);
            else
                Log.error(FAILURE + status);
        }
        catch (Exception error)
        {
            Log.error(FAILURE + error.Message);
        }
    }
}
