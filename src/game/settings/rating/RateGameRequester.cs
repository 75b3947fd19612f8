namespace Velmora.Game.Settings.Rating;

/// <summary>Stands where no store takes reviews.</summary>
public sealed class RateGameRequester : IRateGameRequester
{
    public bool isAvailable => false;

    public void requestRateGame() => Log.error("[RateGameRequester] rate game is not supported");
}
