namespace Velmora.Engine;

/// <summary>What sprite masks do to something drawn.</summary>
public enum MaskInteraction { None, VisibleInsideMask, VisibleOutsideMask }
