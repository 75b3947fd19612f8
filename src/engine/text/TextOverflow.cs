namespace Velmora.Engine;

/// <summary>What becomes of text that has no room even when it is shrunk.</summary>
public enum TextOverflow { StickOut, Ellipsis, Cut }
