using Velmora.Game.Clubs.Core.Help;
using Velmora.Game.Core.Time;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Clubs.Screens.Chat;

/// <summary>A button that asks the club for something, and the time until it may again.</summary>
public sealed class RequestResourceContext : DataContext
{
    public RequestResourceContext(IRequestResourceLogic requestResourceLogic, Func<bool> available)
    {
        requestResourceLogic.onRequestResourceCooldownChanged += seconds => requestResourceCooldown = TimeUtils.formatHHMMSS(seconds);
        requestResourceLogic.onRequestResourceStateChanged += isReady => isCoolingDown = !(readyToRequest = isReady);
        requestResourceLogic.onRequestResourceError += static error => Log.error("[RequestRequestContext] ask resource error : " + error);
        requestResourceLogic.checkStatus();
        askResourceCommand = requestResourceLogic.requestResource;
        readyToRequest = false;
        requestResourceCooldown = "";
        this.available = available();
    }

    public Action? askResourceCommand { get => getValue<Action>(); set => setValue(value); }

    public bool readyToRequest { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Has no value until the logic has answered, so that the button doesn't flicker with each fetch of the chat.</summary>
    public bool isCoolingDown { get => getValue<bool>(); set => setValue(value); }

    public string? requestResourceCooldown { get => getValue<string>(); set => setValue(value); }

    public bool available { get => getValue<bool>(); set => setValue(value); }
}
