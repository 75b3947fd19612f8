/*
 * Keeps the latest server data on the booster bonus and combines it with the feature lock to tell
 * whether the bonus can pay out. Data is requested at construction if the feature is unlocked,
 * again on each unlock and on each arrival in the room scene. Each reply is stored here and handed
 * to the context, which shows or hides the meter.
 */
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Events.Booster.Screens;

namespace Velmora.Game.Events.Booster;

/// <inheritdoc/>
public sealed class BoosterBonusController : IBoosterBonusController
{
    private readonly BoosterBonusContext _context;
    private readonly IBoosterBonusDataRequester _requester;
    private readonly IFeatureStatusProvider _featureStatusProvider;

    /// <summary>
    /// Until the first reply arrives this is inactive, so isAvailable is false even with the
    /// feature unlocked.
    /// </summary>
    private BoosterBonusData _data = BoosterBonusData.Empty;

    public BoosterBonusController(
        BoosterBonusContext boosterBonusContext, ISceneLoader sceneLoader, IBoosterBonusDataRequester boosterBonusDataRequester,
        IFeatureStatusProvider featureStatusProvider)
    {
        (_context, _requester, _featureStatusProvider) = (boosterBonusContext, boosterBonusDataRequester, featureStatusProvider);
        sceneLoader.onSceneLoaded += onSceneLoaded;
        if (isBoosterBonusUnlocked())
            requestData();
        featureStatusProvider.addListener(GameFeatures.BOOSTER_BONUS, onStatusChanged);
    }

    public BoosterBonusContext getContext() => _context;

    public bool isAvailable() => _data.active && isBoosterBonusUnlocked();

    public bool isBoosterBonusUnlocked() => _featureStatusProvider.isFeatureUnlocked(GameFeatures.BOOSTER_BONUS);

    public void requestData() => request().forget();

    private async Task request() => onDataRequested(await _requester.requestDataAsync());

    /// <summary>
    /// One value goes to both places, so isAvailable and the context work from the same reply.
    /// </summary>
    private void onDataRequested(BoosterBonusData data) => _context.fill(_data = data);

    private void onStatusChanged(bool status)
    {
        // Locking needs no request: the empty data hides the meter at once.
        if (status)
            requestData();
        else
            onDataRequested(BoosterBonusData.Empty);
    }

    private void onSceneLoaded(Scenes scene)
    {
        if (scene != Scenes.RoomScene || !isBoosterBonusUnlocked())
            return;
        requestData();
        // Doesn't wait for the reply, since the icon comes from the selector's choice and not from
        // server data.
        _context.updateIcon();
    }
}
