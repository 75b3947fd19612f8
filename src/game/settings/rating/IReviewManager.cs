namespace Velmora.Game.Settings.Rating;

/// <summary>
/// A store's own sheet for reviews. A desktop has none, and registers none. Each
/// step ends with the name of its error, or with null.
/// </summary>
public interface IReviewManager
{
    Task<string?> requestReviewFlow();

    Task<string?> launchReviewFlow();
}
