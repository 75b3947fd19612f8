using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Levels;

/// <summary>Asks the server for one page of the levels that are newer than a time stamp.</summary>
public sealed class GetLevelsCommand(string? deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "getLevels";

    /// <summary>Set to true for the level editor.</summary>
    [OmitNull] public bool? editor;

    public int timestamp;

    /// <summary>From 1.</summary>
    public int page;

    public int limit;

    /// <summary>The highest level on this device.</summary>
    public int level;

    public int maxLevel;

    public sealed class Response : BaseResponse
    {
        public Data? data;
    }

    public sealed class Data
    {
        public List<LevelContainerVO> rows = [];

        /// <summary>Rows on all pages together.</summary>
        public int count;

        public int page;
        public int limit;
    }
}
