using Velmora.Game.Core.Constants;

namespace Velmora.Game.Account.Avatars;

/// <summary>The picture beside news from the player's club.</summary>
public sealed class ClubNewsAvatarProvider : DataAsset, IDeveloperAvatarProvider
{
    [Field] private Sprite? _avatar;

    public static ClubNewsAvatarProvider create() =>
        Resources.load<ClubNewsAvatarProvider>(ApplicationConstants.DATA_ASSETS_FOLDER + "clubNewsAvatarProvider")!;

    public Sprite? getAvatar() => _avatar;
}
