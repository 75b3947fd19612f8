namespace Velmora.Game.Ui.Binding.Controls;

/// <summary>Shows a text in the field, stores each change, and runs a command with it.</summary>
public sealed class BindRichInputField : BindField;
