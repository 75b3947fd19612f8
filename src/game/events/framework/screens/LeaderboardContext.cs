using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Social;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Events.Framework.Screens;

/// <summary>The base of the contexts that feed a leaderboard: it knows the player's row, and everybody's picture.</summary>
public abstract class LeaderboardContext : DataContext
{
    [InjectFromServiceLocator] protected readonly IIndexAvatarProvider _indexAvatarProvider = null!;
    [InjectFromServiceLocator] protected readonly IFacebookManager _facebookManager = null!;
    [InjectFromServiceLocator] protected readonly IDeviceIdentifierProvider _deviceIdentifierProvider = null!;

    protected bool isMe(LeaderboardEntry entry) => entry.deviceId == _deviceIdentifierProvider.getDeviceId();

    protected IAvatarProvider avatarOf(LeaderboardEntry entry) =>
        AvatarFactory.create(isMe(entry) ? _facebookManager.getFacebookAppScopedUserID() : entry.fbId,
            _indexAvatarProvider.getAvatar(entry.avatarId));

    protected void setItems(IEnumerable<IDataContext> rows) => registerContext("items", new DataListContext(rows));
}
