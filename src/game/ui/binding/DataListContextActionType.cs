namespace Velmora.Game.Ui.Binding;

/// <summary>What happened last to a list context.</summary>
public enum DataListContextActionType { Update = 0, Add = 1, Remove = 2 }
