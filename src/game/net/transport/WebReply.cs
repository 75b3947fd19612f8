namespace Velmora.Game.Net.Transport;

/// <summary>What came back over HTTP; the error is null when the request succeeded.</summary>
public sealed record WebReply(int status, string? contentType, byte[] body, string? error);
