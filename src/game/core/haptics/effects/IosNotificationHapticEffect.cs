using Velmora.Game.Core.Haptics.Device;

namespace Velmora.Game.Core.Haptics.Effects;

/// <summary>The way in which iOS tells of an outcome.</summary>
public sealed class IosNotificationHapticEffect : HapticEffect
{
    [Field] private NotificationFeedbackStyle _feedbackStyle;

    public override void play() => HapticDevice.current.ios?.playNotification(_feedbackStyle);
}
