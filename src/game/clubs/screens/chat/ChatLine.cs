using Velmora.Game.Account.Social;

namespace Velmora.Game.Clubs.Screens.Chat;

/// <summary>Who has said or asked something, and when.</summary>
/// <param name="type">Chooses the look of its row.</param>
/// <param name="owner">Whether they own the club.</param>
/// <param name="deviceId">Who it was.</param>
/// <param name="name">What they are called.</param>
/// <param name="ts">Unix seconds on the server.</param>
/// <param name="avatar">Their picture.</param>
public sealed record ChatLine(string type, bool owner, string deviceId, string? name, int ts, IAvatarProvider avatar);
