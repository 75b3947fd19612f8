namespace Velmora.Engine;

/// <summary>What a sprite does when it is given a size of its own.</summary>
public enum SpriteDrawMode { Simple, Sliced, Tiled }
