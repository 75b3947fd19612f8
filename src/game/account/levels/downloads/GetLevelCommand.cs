using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Levels.Downloads;

/// <summary>Asks the server for one level.</summary>
public sealed class GetLevelCommand : BaseServerCommand
{
    public const string name = "getLevel";

    public int level;
    [OmitNull] public int? version;

    public GetLevelCommand(int level) : base(name) => this.level = level;

    public GetLevelCommand(int level, int version) : this(level) => this.version = version;

    public GetLevelCommand(int level, string? deviceId) : base(name, deviceId) => this.level = level;

    public sealed class Response : BaseResponse
    {
        public Data? data;
    }

    public sealed class Data
    {
        public int level;
        public int version;
        public LevelVO? data;
        public int timestamp;
    }
}
