namespace Velmora.Game.Tracking.Attribution;

/// <summary>The campaign whose advertisement brought the player.</summary>
public struct AttributionEventData
{
    public int orgId;
    public int campaignId;
    public string? conversionType;
    public int adGroupId;
    public string? countryOrRegion;
    public int keywordId;
    public int adId;
    public bool attribution;
}
