namespace Velmora.Engine;

/// <summary>A test's expectation that the running game did not meet.</summary>
public sealed class DriverFailure(string message, Exception? cause = null) : Exception(message, cause);
