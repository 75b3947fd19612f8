using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Luck;

/// <summary>Lets a tester claim a day of the sequence now.</summary>
public sealed class SetDailyLuckProgressCommand(string deviceId, int day) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "setDailyLuckProgressV2";

    public readonly int day = day;
}
