namespace Velmora.Game.Account.Social.Apple;

/// <summary>Who has signed in.</summary>
public sealed record AppleCredential(string user, string? nickname);
