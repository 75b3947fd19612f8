using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Seahorse.Data;
using Velmora.Game.Events.Seahorse.Screens;

namespace Velmora.Game.Events.Seahorse.Flows;

/// <summary>What the flows of the race work with. However one ends, the popup can be closed again.</summary>
public abstract class SeahorseRaceFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] protected readonly ISeahorseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] protected readonly ISeahorseRacePopupController _popupController = null!;
    [InjectFromServiceLocator] protected readonly ICompleteSeahorseEventSender _completionSender = null!;
    [InjectFromServiceLocator] protected readonly ISeahorseDataUpdater _updater = null!;

    protected static SeahorseRacePopup? popup => EventStage.popups.getPopup<SeahorseRacePopup>(false);

    protected sealed override async Task run()
    {
        try
        {
            await run(_dataHolder.getData());
        }
        finally
        {
            _popupController.setCloseButtonActive(true);
        }
    }

    /// <param name="race">As it stood when the flow began.</param>
    protected abstract Task run(SeahorseData race);

    /// <summary>Ends the race, and learns what comes next.</summary>
    protected async Task complete(SeahorseData race)
    {
        await _completionSender.sendAsync(race.id);
        await _updater.refreshing;
    }
}
