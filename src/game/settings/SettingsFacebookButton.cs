namespace Velmora.Game.Settings;

/// <summary>A button that offers to connect an account or, where one is connected, to disconnect it.</summary>
public sealed class SettingsFacebookButton : Component
{
    [Field] private Label _buttonTextConnect = null!;
    [Field] private Label _buttonTextDisconnect = null!;
    [Field] private Button _buttonComp = null!;

    public void addListenerToButton(Action action) => _buttonComp.click.add(action);

    public void setBtnEnabled(bool isEnabled) => _buttonComp.interactable = isEnabled;

    public void setbuttonTextDisconnectState(bool isShown)
    {
        _buttonTextDisconnect.sceneObject.setActive(isShown);
        _buttonTextConnect.sceneObject.setActive(!isShown);
    }
}
