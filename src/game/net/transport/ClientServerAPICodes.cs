/*
 * Gives names to the numeric status_code that BaseResponse carries. The numbers are written out
 * because they come from the server as they are, so a member may be moved or renamed but must keep
 * its value.
 */
namespace Velmora.Game.Net.Transport;

/// <summary>The numbers with which the game server says how a command went.</summary>
public static class ClientServerAPICodes
{
    public enum StatusCode
    {
        /// <summary>
        /// Lies outside the server's range; ServerResponseException uses it by default, when there
        /// is no status to report.
        /// </summary>
        NONE = -1,
        /// <summary>
        /// Zero is also the enum's default, so a BaseResponse whose status_code was never set
        /// counts as a success.
        /// </summary>
        SUCCESS = 0,
        USER_NOT_FOUND = 1,
        DATA_NOT_FOUND = 2,
        INVALID_DATA = 3,
        ACCOUNTS_CONFLICT = 4,
        PAYMENT_FAIL = 5,
        SERVICE_UNAVAILABLE = 6,
        TIMEOUT = 7,
        MANDATORY_UPDATE = 8,
        CONFIG_NOT_FOUND = 9,
        CONFIG_VERSION_CONFLICT = 10,
        USER_IS_ALREADY_A_MEMBER_OF_THE_GROUP = 11,
        PERMISSION_DENIED = 12,
        GROUP_NOT_FOUND = 13,
        LIVES_ALREADY_ASKED = 14,
        INBOX_NOT_FOUND = 15,
        RESET_USER = 16,
        UPLOAD_FAIL = 17,
        LIVES_CAN_NOT_BE_SENT = 18,
        GROUP_MEMBERS_LIMIT_REACHED = 19,
        REWARD_IS_NOT_AVAILABLE = 20,
        ASSET_NOT_FOUND = 21,
        ASSET_ALREADY_EXISTS = 22,
        ACTION_IS_NOT_AVAILABLE = 23,
        TICKETS_CAN_NOT_BE_SENT = 24,
        TICKETS_ALREADY_ASKED = 25,
        ANIMATION_CREDITS_ALREADY_ASKED = 26,
        ANIMATION_CREDITS_CAN_NOT_BE_SENT = 27,
        USER_NOT_JOINED = 28,
    }
}
