using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Content;

/// <summary>Tells the server which keys of a category are in use; the others count as unused from then on.</summary>
public sealed class SendUsedLocalizationKeysCommand(string category, IEnumerable<string> usedKeys) : BaseServerCommand(name)
{
    public const string name = "sendUsedLocalizationKeys";

    public string category = category;
    public List<string> usedKeys = [.. usedKeys];

    public sealed class Response : BaseResponse;
}
