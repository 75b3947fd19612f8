using Velmora.Game.Account.Progress;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Login;

/// <summary>Asks who plays on this device, and for the server's copy of the progress.</summary>
public sealed class GetUserDataCommand(string deviceId, string appVersion, ProgressOrigin? origin = null)
    : SerializableServerCommand<GetUserDataCommand.Response>(name, deviceId)
{
    public const string name = "getUserData";

    public readonly string appVersion = appVersion;
    public readonly string platform = "Android";

    /// <summary>From what the progress on this device goes on, where the reply is to be merged with it.</summary>
    public readonly ProgressOrigin? origin = origin;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public PlayerData? userData;

            /// <summary>The device whose upload the server accepted last.</summary>
            public string? lastDeviceId;

            public string? facebookId;
            public string? appleId;

            /// <summary>Whether this build is too old to be played. The key is spelled so.</summary>
            public bool appllicationUpdate;

            /// <summary>Whether the account is a tester's.</summary>
            public bool magicUser;

            public bool rtba;
            public bool? logs;

            /// <summary>The server's version stamp of the stored progress.</summary>
            public int timestamp;

            /// <summary>
            /// The server's copy from which the progress on this device goes on, where it may not have that: the game can have ended
            /// before it heard that it was taken.
            /// </summary>
            public UploadedProgress? common;

            /// <summary>Whether the server has lost the copy that this device has named, since its store was put back.</summary>
            public bool isForgotten;

            /// <summary>
            /// When this device has last uploaded its progress, where that doesn't know of it: the disk was full then.
            /// </summary>
            public int? unsavedUploadTime;

            /// <summary>What was paid from a purse that this progress has taken the place of, by the notes of the payments.</summary>
            public List<string> unpaid = [];

            /// <summary>Tells it from other servers.</summary>
            public string? serverId = "";

            public int userId;
            public string? shortUserId = "";
            public int cohort;
            public int fcd;

            /// <summary>What is new, by version.</summary>
            public Dictionary<string, string>? releaseNotes;

            public bool beginnerEventsEnabled;
        }
    }
}
