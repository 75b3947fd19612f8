/*
 * Gives callers a new getter behind its interface at each call.
 */
namespace Velmora.Game.Core.Device;

public static class AttributionTokenGetterFactory
{
    public static IAttributionTokenGetter create() => new AttributionTokenGetter();
}
