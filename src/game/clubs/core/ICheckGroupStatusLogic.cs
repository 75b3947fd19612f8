using Velmora.Game.Clubs.Net;

namespace Velmora.Game.Clubs.Core;

/// <summary>Asks the server for the player's club, and brings the clubs' screens up to date with the answer.</summary>
public interface ICheckGroupStatusLogic
{
    /// <param name="onSuccess">Gets the reply, or null when the player is in no club. A refusal calls neither callback.</param>
    /// <param name="onError">Told why there is no reply.</param>
    void check(Action<GetUserGroupCommand.Response?>? onSuccess, Action<string>? onError);
}
