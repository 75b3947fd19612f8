namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Shows one value as a text that may hold tags.</summary>
public sealed class BindRichTextOptimized : BindSingleText;
