namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Shows one value as a plain text.</summary>
public sealed class BindText2Optimized : BindSingleText;
