namespace Velmora.Game.Ui.Binding.Texts;

/// <summary>Fills a text that may hold tags with values.</summary>
public sealed class BindRichText2 : BindTemplate;
