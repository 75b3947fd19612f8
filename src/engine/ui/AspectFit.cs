namespace Velmora.Engine;

/// <summary>How an <see cref="AspectFitter"/> keeps its proportion.</summary>
public enum AspectFit { None, WidthDecides, HeightDecides, InsideParent, AroundParent }
