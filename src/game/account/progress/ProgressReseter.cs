/*
 * Puts the player back to the beginning, first in memory, then in the stored settings, then on the
 * server. reset() runs the steps in a fixed order: the initial data must be in place before the
 * start level is set on it, and resetOnServer comes late because it saves and uploads the player
 * as the earlier steps have left it. Neither the stars event reset nor the server's answers are
 * waited for.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Login;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie;
using Velmora.Game.Events.Stars;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking;

namespace Velmora.Game.Account.Progress;

/// <inheritdoc cref="IProgressReseter"/>
public sealed class ProgressReseter : IProgressReseter
{
    [InjectFromServiceLocator] private readonly ILevelPersistenceMetadata _levelPersistenceMetadata = null!;
    [InjectFromServiceLocator] private readonly ITrackingSystem _trackingSystem = null!;
    [InjectFromServiceLocator] private readonly IConfigProvider _configProvider = null!;
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly ILevelProgression _levelProgression = null!;
    [InjectFromServiceLocator] private readonly IStarsEventReseter _starsEventReseter = null!;

    /// <summary>
    /// Starts with an empty handler, so that reset() can raise it without a null check.
    /// </summary>
    public event Action onProgressReset = () => { };

    public void reset()
    {
        _playerPersistenceManager.setInitialData();
        _trackingSystem.resetData();
        _levelProgression.setCurrentLevel(getStartLevel(), getLevelVersion());
        resetPlayerPrefs();
        // Not awaited: the steps below may run, and onProgressReset may be raised, before the
        // stars events are gone.
        resetStarsEvents().forget();
        resetOnServer();
        onProgressReset();
    }

    /// <summary>The first level of the sequence; where the skipped block begins with it, the one behind the block.</summary>
    public int getStartLevel()
    {
        // With levelToStartIncrease 1 and levelsIncreaseVal 50 the start is level 51; with
        // levelToStartIncrease 20 it is level 1.
        var levels = _configProvider.getConfig<LevelsConfig>();
        return levels.levelToStartIncrease == 1 ? 1 + levels.levelsIncreaseVal : 1;
    }

    public int getLevelVersion() => _levelPersistenceMetadata.getMaxLevelVersion(getStartLevel());

    /// <summary>
    /// Deletes all stored settings, not only those that belong to the progress.
    /// </summary>
    public void resetPlayerPrefs()
    {
        World.current.settings.deleteAll();
        World.current.settings.save();
    }

    private async Task resetStarsEvents()
    {
        await _starsEventReseter.resetAsync();
        Log.info("[ProgressReseter] all stars events removed");
    }

    private void resetOnServer()
    {
        var handler = new ResponseHandler();
        handler.registerHandler(ResetBirdieBountyCommand.name, _ => Log.info("[ProgressReseter] reset early bird for beginners"));
        handler.registerHandler(UploadUserDataCommand.name, _ => Log.info("[ProgressReseter] uploaded user data"));
        // Read only now, after setInitialData, so that the upload carries the new beginning.
        var (player, deviceId) = (_playerPersistenceManager.player, _deviceIdentifierProvider.getDeviceId());
        // Should the answer be lost, the saved progress must know the name of what was taken.
        var uploadId = player.origins?[^1].nameUpload();
        // nameUpload has put the name into the player's own origin, so this save writes it along
        // with the reset progress. Where origins is null, the upload goes out without a name.
        _playerPersistenceManager.save();
        _commandSender.sendCommand(new ResetBirdieBountyCommand(deviceId), handler);
        _commandSender.sendCommand(
            new UploadUserDataCommand(player, deviceId, "", "", 0, true) { beginnerEventsEnabled = true, uploadId = uploadId }, handler);
    }
}
