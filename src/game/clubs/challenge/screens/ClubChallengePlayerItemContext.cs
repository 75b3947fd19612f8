using Velmora.Game.Account.Social;

namespace Velmora.Game.Clubs.Challenge.Screens;

/// <summary>A member's row.</summary>
public sealed class ClubChallengePlayerItemContext(int position, bool me, IAvatarProvider avatar, string? name, int score)
    : ClubChallengeItemContext(position, me, avatar, name, score, hasReward: false);
