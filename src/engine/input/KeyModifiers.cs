namespace Velmora.Engine;

/// <summary>The keys held beside another. Control is Command on a Mac.</summary>
[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }
