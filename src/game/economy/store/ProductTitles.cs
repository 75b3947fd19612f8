using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;

namespace Velmora.Game.Economy.Store;

/// <summary>What products are called for the player.</summary>
public static class ProductTitles
{
    /// <summary>The text "product" + the short id, such as "productToolbox"; the short id where there is none.</summary>
    public static string of(string productId)
    {
        var shortId = productId[(productId.LastIndexOf('.') + 1)..];
        var title = GameSession.findService<ILocalizationManager>()?.translate("product" + shortId);
        return title == null || title == "product" + shortId ? shortId : title;
    }
}
