using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Members;

/// <summary>A question with yes and no. Neither closes its popup.</summary>
public sealed class GroupConfirmationContext : DataContext
{
    public const string NAME = "groupConfirmation";

    public GroupConfirmationContext(string question)
    {
        text = question;
        yesCommand = () => onYes();
        noCommand = () => onNo();
    }

    public Action onYes { get; set; } = static () => { };

    public Action onNo { get; set; } = static () => { };

    public string? text { get => getValue<string>(); set => setValue(value); }

    public Action? yesCommand { get => getValue<Action>(); set => setValue(value); }

    public Action? noCommand { get => getValue<Action>(); set => setValue(value); }
}
