namespace Velmora.Game.Ui.Popups;

/// <summary>Tells the player in one text what went wrong.</summary>
public sealed class ErrorPopup : ClosablePopup
{
    public const string PURCHASE_COMPLETE_MSG = "purchaseComplete";

    [Field] private Label? _description;

    public void setText(string text)
    {
        if (_description != null)
            _description.text = text;
    }
}
