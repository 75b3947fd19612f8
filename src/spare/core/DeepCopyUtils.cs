using Velmora.Game.Core.Json;

namespace Velmora.Spare.Core;

public static class DeepCopyUtils
{
    /// <summary>A copy that shares nothing with its source. What the source's text form leaves out takes its default.</summary>
    public static T Copy<T>(T obj) where T : notnull => JsonMapper.copy(obj);
}
