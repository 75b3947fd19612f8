namespace Velmora.Game.Net.Transport;

/// <summary>The server's clock as last reported. It is a snapshot and does not run on by itself.</summary>
public interface IServerTimestampHolder : ITimestampHolder;
