namespace Velmora.Engine;

/// <summary>What a <see cref="SizeFitter"/> does along one axis.</summary>
public enum SizeFit { None, Min, Preferred }
