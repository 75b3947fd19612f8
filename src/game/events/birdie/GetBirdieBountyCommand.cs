/*
 * Carries one action of the player to the server, or a plain question, and describes the state
 * that comes back. Everything but a status question is marked as counting once, because it changes
 * the bounty.
 */
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Birdie;

/// <summary>Asks how the birdie bounty stands, or tells it what the player has done.</summary>
public sealed class GetBirdieBountyCommand(string deviceId, GetBirdieBountyCommand.ActionType action, int debugTimeRewind)
    : SerializableServerCommand<GetBirdieBountyCommand.Response>(name, deviceId, countsOnce: action != ActionType.Status)
{
    public const string name = "getBirdieBounty";

    public readonly ActionType action = action;
    public readonly int debugTimeRewind = debugTimeRewind;

    public enum ActionType
    {
        Win = 1,
        Lose = 2,
        Status = 3,
        Restart = 4,
        Complete = 5,
        Claim = 6,
    }

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            /// <summary>
            /// Stays -1 when the server names no edition, which BirdieBountyData reads as not
            /// joined; the empty state relies on it.
            /// </summary>
            public int id = -1;
            public int cooldown;
            public int rewardCooldown;
            public int configRewardCooldown;
            public int winsCount;
            public int version;
            public bool claimed;
        }
    }
}
