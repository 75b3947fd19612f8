using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>Asks the server for one page of the levels that are newer than a time stamp.</summary>
/// <param name="deviceId">Whose device asks.</param>
/// <param name="isEditor">Whether it asks for the level editor.</param>
/// <param name="timestamp">Levels that are no newer are left out.</param>
/// <param name="page">From 1.</param>
/// <param name="limit">Levels on a page.</param>
/// <param name="maxDownloadedLevel">The highest level on this device.</param>
/// <param name="maxLevel">The highest level that there is.</param>
public sealed class GetLevelsCommand(
    string? deviceId, bool isEditor, int timestamp, int page, int limit, int maxDownloadedLevel, int maxLevel)
    : BaseServerCommand(name, deviceId)
{
    public const string name = "getLevels";

    [OmitNull] public bool? editor = isEditor ? true : null;
    public int timestamp = timestamp;
    public int page = page;
    public int limit = limit;
    public int level = maxDownloadedLevel;
    public int maxLevel = maxLevel;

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
