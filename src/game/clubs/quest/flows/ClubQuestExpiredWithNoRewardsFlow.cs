using Velmora.Game.Account.Progress;
using Velmora.Game.Clubs.Quest.Screens;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Quest.Flows;

/// <summary>Shows how far the club came, in the same summary.</summary>
public sealed class ClubQuestExpiredWithNoRewardsFlow : AsyncEventFlow
{
    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly IClubQuestDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _progress = null!;

    protected override Task run() => _dataHolder.getData().findUntoldLoss(_progress.player.clubQuestData) is { } loss
        ? _model.getContext<ClubQuestFinishContext>(ClubQuestFinishContext.NAME)!.tellLoss(loss)
        : Task.CompletedTask;
}
