namespace Velmora.Server.Events.Rush;

/// <summary>Closes a race that is over for the player.</summary>
public sealed class ClaimStarRushEvent : ClaimEventCommand<StarRushRules>;
