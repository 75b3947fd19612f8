using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Economy.Payments;

/// <summary>
/// Claims rewards from the server and pays them, and reports what earns them. Both stand in the save from before they are sent
/// until they are answered, and are sent again with the same key, also after a restart.
/// </summary>
public interface IRewardClaims
{
    /// <summary>
    /// Ends with the reply; if that says success, the reward has been paid by then, and only has to be shown. Without a reply it
    /// fails with a <see cref="ServerResponseException"/>, and the claim goes on by itself.
    /// </summary>
    /// <param name="command">It is given a key if it has none.</param>
    /// <param name="note">Names the debt, as for <see cref="IRewardPayer"/>. While a
    /// claim with this note is open, that one is sent.</param>
    /// <param name="prizes">What success pays; none where the reply says it, see <see cref="payFromReply"/>.</param>
    Task<TReply> claim<TReply>(SerializableServerCommand<TReply> command, string note, params Prize[] prizes) where TReply : BaseResponse;

    /// <summary>
    /// Reports what the server counts, such as a won level. Called within the change that it tells of, the report reaches the disk
    /// together with it.
    /// </summary>
    /// <returns>
    /// The reply, whatever its status. Without one it fails with a <see cref="ServerResponseException"/>, and the report goes on
    /// by itself.
    /// </returns>
    Task<string> report(BaseServerCommand command);

    /// <summary>Asks for all answers that are still missing. Ends once they have come, or the server has been silent for long.</summary>
    Task settle();

    /// <summary>
    /// Says what a successful reply to a command pays, besides the prizes of its claim. Called at start-up, since a claim may
    /// be left from the last run.
    /// </summary>
    void payFromReply<TReply>(string commandName, Action<TReply> grant) where TReply : BaseResponse;

    /// <inheritdoc cref="payFromReply{TReply}(string, Action{TReply})"/>
    /// <remarks>The fields of the command tell what the player was shown.</remarks>
    void payFromReply<TReply>(string commandName, Action<TReply, JObject> grant) where TReply : BaseResponse;

    /// <summary>
    /// Says what a successful reply to a command costs, in crystals. Whoever has spent them before the reply came owes them: the
    /// claim stays open until the purse holds as many.
    /// </summary>
    /// <param name="commandName">As for <see cref="payFromReply{TReply}(string, Action{TReply})"/>.</param>
    /// <param name="findPrice">Reads it from the reply and the fields of the command.</param>
    /// <param name="take">Takes it from the purse.</param>
    void takeFromReply<TReply>(string commandName, Func<TReply, JObject, int> findPrice, Action<int> take) where TReply : BaseResponse;
}
