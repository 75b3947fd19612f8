/*
 * Starts the stars event over: wipes the player's saved record, has the server clear both
 * variants, fetches the state with a Login request and then raises onReset.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Stars;

/// <inheritdoc/>
public sealed class StarsEventReseter : IStarsEventReseter
{
    [InjectFromServiceLocator] private readonly ICommandSender _commandSender = null!;
    [InjectFromServiceLocator] private readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;
    [InjectFromServiceLocator] private readonly IStarsEventDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;

    public event Action? onReset;

    public async Task resetAsync()
    {
        _playerPersistenceManager.player.starsEventData.clear();
        // The steps are awaited in turn. If one throws, the later ones are skipped and onReset is
        // not raised, though the saved record is already wiped.
        await clear(StarsEventType.STARS_EVENT_FOR_BEGINNERS);
        await clear(StarsEventType.STARS_EVENT);
        await _requester.requestAsync(GetStarsEventCommand.ActionType.Login);
        onReset?.Invoke();
    }

    /// <summary>
    /// The command's id stays at its default 0, which clears the variant whatever its edition.
    /// </summary>
    private Task clear(StarsEventType type) =>
        _commandSender.sendCommandAsync(new ClearStarsEventCommand(_deviceIdentifierProvider.getDeviceId(), type));
}
