using Velmora.Game.Core.Device;

namespace Velmora.Game.Core.Ui;

/// <summary>Opens the links of a label in the player's browser.</summary>
public sealed class OpenHyperlink : Component, IPointerClick
{
    private static readonly string[] _allowed = [Uri.UriSchemeHttp, Uri.UriSchemeHttps, Uri.UriSchemeMailto];

    public void onPointerClick(PointerEvent pointer)
    {
        if (get<Label>()?.linkAt(pointer.position) is { } link && isAllowed(link))
            Browser.open(link);
    }

    /// <summary>Texts come from the network too, so nothing that could start a program or open a file gets through.</summary>
    public static bool isAllowed(string link) =>
        Uri.TryCreate(link, UriKind.Absolute, out var address) && _allowed.Contains(address.Scheme);
}
