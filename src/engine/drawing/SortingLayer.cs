namespace Velmora.Engine;

/// <summary>The coarse drawing order, back to front.</summary>
public enum SortingLayer { DEFAULT, MiddleLayer, TopLayer, UI }
