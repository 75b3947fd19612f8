namespace Velmora.Game.Ui.Popups;

/// <summary>Warns the player in one text.</summary>
public sealed class WarningPopup : ClosablePopup
{
    [Field] private Label? textDesctiption;

    public void initialize(string description)
    {
        if (textDesctiption != null)
            textDesctiption.text = description;
    }
}
