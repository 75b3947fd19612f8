namespace Velmora.Game.Core.Ui;

/// <summary>Lets buttons and animations set a trigger of the object's animator.</summary>
public sealed class AnimationTriggerSender : Component
{
    public void sendTrigger(string triggerName)
    {
        Log.info("Send trigger :" + triggerName);
        get<Animator>()?.setTrigger(triggerName);
    }

    public void setActive(bool active) => sceneObject.setActive(active);
}
