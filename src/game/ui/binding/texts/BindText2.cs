namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Fills a plain text with values.</summary>
public sealed class BindText2 : BindTemplate;
