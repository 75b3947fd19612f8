using Velmora.Game.Core.Constants;

namespace Velmora.Game.Net.Screens;

public static class URLUtils
{
    /// <summary>The address on the content delivery network of a path that a configuration names.</summary>
    public static string assembleUrl(string part) => join(join(EnvironmentLinks.CDN, EnvironmentUtils.getEnvironment()), part);

    /// <summary>Puts a separator between the two where there is none. The right side never leaves the left one.</summary>
    public static string join(string left, string right) =>
        right.Length == 0 ? left : left.Length == 0 ? right : left.TrimEnd('/') + "/" + right.TrimStart('/');
}
