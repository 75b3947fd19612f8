/*
 * Turns the environment chosen at the start into the short name used in addresses.
 */
namespace Velmora.Game.Core.Constants;

public static class EnvironmentUtils
{
    /// <summary>The environment's name in addresses.</summary>
    public static string getEnvironment()
    {
        switch (getEnvironmentEnum())
        {
            // A local build has no name of its own and shares "dev".
            case Environment.DEV or Environment.LOCAL:
                return "dev";
            case Environment.STAGE:
                return "stage";
            case Environment.LIVE:
                return "live";
            // Reached only by a value outside the enum's four, such as (Environment)7; it is
            // logged and treated as "dev".
            default:
                Log.error("[EnvironmentUtils] Unknown environment");
                return "dev";
        }
    }

    public static Environment getEnvironmentEnum() => ApplicationConstants.ENV;
}
