using Velmora.Game.Clubs.Net;

namespace Velmora.Game.Clubs.Core;

/// <summary>Keeps the chat current, by the server's pushes and never by asking again and again.</summary>
public interface IGroupChatUpdaterLogic : IDisposable
{
    /// <summary>Checks the player's club, then fetches its chat. The callbacks take the place of those of an earlier request.</summary>
    void sendGetChatWithGroupStatusUpdate(Action? onSuccess, Action? onError);

    /// <summary>
    /// Fetches the chat of a club that has just been checked. The callbacks take the place of those of an earlier request.
    /// </summary>
    void sendGetChatWithoutGroupStatusUpdate(GetUserGroupCommand.Response userGroupResponse, Action? onSuccess, Action? onError);

    /// <summary>Fetches the chat that is shown once more, and leads nobody back to it.</summary>
    void refresh();
}
