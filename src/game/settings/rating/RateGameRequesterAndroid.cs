namespace Velmora.Game.Settings.Rating;

/// <summary>Opens the store's sheet. The game never learns what the player did there.</summary>
public sealed class RateGameRequesterAndroid(IReviewManager reviews) : IRateGameRequester
{
    public bool isAvailable => true;

    public void requestRateGame() => review().forget();

    private async Task review()
    {
        if (await reviews.requestReviewFlow() is { } refusal)
            Log.error("[RateGameRequesterAndroid] request review error : " + refusal);
        else if (await reviews.launchReviewFlow() is { } failure)
            Log.error("[RateGameRequesterAndroid] launch review error : " + failure);
    }
}
