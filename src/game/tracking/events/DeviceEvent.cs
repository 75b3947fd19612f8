using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Events;

/// <summary>Tells what the game runs on.</summary>
public sealed class DeviceEvent(int sessionId) : FilledEvent<TrackingDeviceInfo>(TrackingEventType.DEVICE_INFO, sessionId)
{
    public string? deviceModel, deviceName, deviceType, graphicsDeviceName, processorType;
    public string? operatingSystemFamily, osVersion, systemLanguage, ip;
    public int graphicsDeviceID, graphicsMemorySize, maxTextureSize, processorCount, processorFrequency, systemMemorySize;
    public int timeOffset, screenHeight, screenWidth;
    public bool isTablet;
    public float dpi;

    protected override void fill(TrackingDeviceInfo data)
    {
        (deviceModel, deviceName, deviceType, isTablet) = (data.deviceModel, data.deviceName, data.deviceType, data.isTablet);
        (graphicsDeviceID, graphicsDeviceName, graphicsMemorySize, maxTextureSize) =
            (data.graphicsDeviceID, data.graphicsDeviceName, data.graphicsMemorySize, data.maxTextureSize);
        (processorCount, processorFrequency, processorType, systemMemorySize) =
            (data.processorCount, data.processorFrequency, data.processorType, data.systemMemorySize);
        (operatingSystemFamily, osVersion, systemLanguage) = (data.operatingSystemFamily, data.operatingSystem, data.systemLanguage);
        (ip, timeOffset, screenHeight, screenWidth, dpi) = (data.ip, data.timeOffset, data.screenHeight, data.screenWidth, data.dpi);
    }
}
