using Velmora.Game.Match3.Model;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>Puts a level on the server. It takes levels only from logins that may change them.</summary>
public sealed class UploadLevelCommand(int level, int version, LevelVO data, bool forAB)
    : SerializableServerCommand<UploadLevelCommand.Response>(name)
{
    public const string name = "uploadLevel";

    public int level = level;
    public int version = version;
    public LevelVO data = data;
    public bool forAB = forAB;

    public sealed class Response : BaseResponse
    {
        public Data? data;
    }

    public sealed class Data
    {
        public int timestamp;
    }
}
