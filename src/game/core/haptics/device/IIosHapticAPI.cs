namespace Velmora.Game.Core.Haptics.Device;

/// <summary>The feedback of an iOS device.</summary>
public interface IIosHapticAPI
{
    void playImpact(ImpactFeedbackStyle style);

    void playNotification(NotificationFeedbackStyle style);
}
