using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;

namespace Velmora.Game.Rooms.Screens.Story;

/// <summary>Makes phrases personal.</summary>
public static class DialogUtils
{
    public const string kPlayerNamePlaceholder = "@playerName";

    /// <summary>A name that looks like a tag of rich text stays a name.</summary>
    public static string insertPlayerName(string text) =>
        text.Replace(kPlayerNamePlaceholder,
            Label.keepApart(GameSession.service<IPlayerPersistenceManager>().player.name ?? "").Replace('<', '‹').Replace('>', '›'));
}
