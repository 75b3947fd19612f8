namespace Velmora.Engine;

/// <summary>How a control looks at present.</summary>
public enum ControlState { Normal, Pressed, Disabled }
