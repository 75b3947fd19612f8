namespace Velmora.Tools.Sheets;

/// <summary>A screen of the game under its name.</summary>
public sealed record Picture(string name, byte[] png);
