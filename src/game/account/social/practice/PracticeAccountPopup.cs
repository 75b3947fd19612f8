/*
 * Takes a name and a secret word and has a worker turn them into an account. ask() opens a
 * question and returns its task, onTyped() switches the button, and signIn() starts derive(). The
 * derived account or the disabling of the sheet ends the task, whichever comes first.
 */
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Account.Social.Practice;

/// <summary>The sheet that takes the name and the secret word of a <see cref="PracticeAccount"/>.</summary>
public sealed class PracticeAccountPopup : UnclosablePopup
{
    private const int SHORTEST_WORD = 6;

    [Field] private TextField _accountName = null!;
    [Field] private TextField _secretWord = null!;
    [Field] private Button _signIn = null!;

    private TaskCompletionSource<PracticeAccount?>? _answer;
    private string _service = "";
    private bool _isDeriving;

    /// <summary>
    /// Blanks at the ends don't count, as the derivation trims them too: "abcde " has five
    /// characters and keeps the button off.
    /// </summary>
    private bool canSignIn => !_isDeriving && _accountName.text.Trim().Length > 0 && _secretWord.text.Trim().Length >= SHORTEST_WORD;

    /// <summary>Ends when the sheet has gone, or has its answer.</summary>
    public Task<PracticeAccount?> ask(string service)
    {
        // A question still open is ended with null, or its caller would wait forever.
        _answer?.TrySetResult(null);
        (_service, _isDeriving) = (service, false);
        _answer = new TaskCompletionSource<PracticeAccount?>(TaskCreationOptions.RunContinuationsAsynchronously);
        onTyped();
        return _answer.Task;
    }

    public override void appearanceComplete()
    {
        base.appearanceComplete();
        _accountName.edit();
    }

    public void onTyped() => _signIn.interactable = canSignIn;

    public void signIn()
    {
        if (canSignIn && _answer is { } answer)
            derive(answer).forget();
    }

    protected override void onDisabled()
    {
        base.onDisabled();
        _secretWord.setQuietly("");
        _answer?.TrySetResult(null);
    }

    private async Task derive(TaskCompletionSource<PracticeAccount?> answer)
    {
        _isDeriving = true;
        onTyped();
        // Copied before the worker starts, because onDisabled() empties the secret word and ask()
        // may change the service.
        var (service, name, word) = (_service, _accountName.text, _secretWord.text);
        var account = await World.current.loop.onWorker(() => PracticeAccount.derive(service, name, word));
        // The player may have closed the sheet meanwhile.
        if (!isDestroyed && !isHidingNow && answer.TrySetResult(account))
            hideWithoutAnswer();
    }
}
