using System.Globalization;
using Velmora.Game.Core.Constants;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Content.Progress;

/// <inheritdoc cref="IProgressBarController"/>
public sealed class ProgressBarController : IProgressBarController
{
    private readonly Func<IPopupManager> _getPopupManager;
    private readonly ProgressBarContext _progressBarContext = new();
    private bool shown;

    public ProgressBarController(IModel model, Func<IPopupManager> getPopupManager)
    {
        _getPopupManager = getPopupManager;
        model.registerContext(ProgressBarContext.NAME, _progressBarContext);
        progress = 0;
        text = "";
    }

    public string text
    {
        get => _progressBarContext.text ?? "";
        set => _progressBarContext.text = value;
    }

    public float progress
    {
        get => _progressBarContext.progress;
        set
        {
            _progressBarContext.progress = value;
            _progressBarContext.percent = (value * 100).ToString("0", CultureInfo.InvariantCulture) + "%";
        }
    }

    public void show()
    {
        shown = true;
        if (EnviromentSwitcher.magicUser)
            _getPopupManager().showPopup<ProgressScreen>();
    }

    public void hide()
    {
        if (EnviromentSwitcher.magicUser)
            _getPopupManager().hidePopup<ProgressScreen>();
        shown = false;
    }

    public bool isShown() => shown;
}
