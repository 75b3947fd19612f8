/*
 * A flat description of the device that travels with each events command, filled by the factory
 * method from the tracking state.
 */
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Upload;

/// <summary>What each upload of events says of the device.</summary>
public sealed class DeviceInfoData
{
    public string? deviceId;
    public string? deviceType;
    public string? osVersion;
    public string? platform;
    public bool isTablet;
    public int screenHeight;
    public int screenWidth;
    public float dpi;

    /// <summary>
    /// Copies the fields into a new object, so giving the state another screen size later doesn't
    /// alter a command already built.
    /// </summary>
    public static DeviceInfoData of(TrackingDeviceInfo device) => new()
    {
        deviceId = device.id,
        deviceType = device.deviceType,
        osVersion = device.operatingSystem,
        platform = device.platform,
        isTablet = device.isTablet,
        screenHeight = device.screenHeight,
        screenWidth = device.screenWidth,
        dpi = device.dpi,
    };
}
