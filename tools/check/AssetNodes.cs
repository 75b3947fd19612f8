using Velmora.Engine;

namespace Velmora.Check;

/// <summary>All elements of all asset files, as they are written.</summary>
internal static class AssetNodes
{
    public static IEnumerable<AssetNode> of(IAssetSource assets) =>
        assets.list(".xml").Select(path => describe(assets, path)).OfType<AssetNode>().SelectMany(withAllIn);

    private static AssetNode? describe(IAssetSource assets, string path)
    {
        try
        {
            return assets.describe(path);
        }
        catch (AssetException)
        {
            // The check that loads every asset names it.
            return null;
        }
    }

    private static IEnumerable<AssetNode> withAllIn(AssetNode node) => node.children.SelectMany(withAllIn).Prepend(node);
}
