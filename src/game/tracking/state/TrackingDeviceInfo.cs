using System.Net;
using System.Runtime.InteropServices;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Ui;

namespace Velmora.Game.Tracking.State;

/// <summary>
/// The machine that the game runs on. What the game can't find out without asking around, such as the graphics card, stays empty.
/// </summary>
public sealed class TrackingDeviceInfo : ITrackingData
{
    private const int BYTES_IN_A_MEGABYTE = 1 << 20;
    private const float USUAL_DPI = 96;

    public string? id;
    public string? deviceModel, deviceName, deviceType;
    public int graphicsDeviceID, graphicsMemorySize, maxTextureSize;
    public string? graphicsDeviceName;
    public string? operatingSystem, operatingSystemFamily;
    public int processorCount, processorFrequency;
    public string? processorType;
    public int systemMemorySize;
    public string? systemLanguage;
    public bool isTablet;
    public int screenHeight, screenWidth;
    public float dpi;
    public string? ip;
    public string? platform;

    /// <summary>Whole hours ahead of UTC.</summary>
    public int timeOffset;

    /// <summary>Whether <see cref="ip"/> has been looked up.</summary>
    public bool netUpdate;

    /// <summary>What servers know this build as.</summary>
    public static string getPlatform() => "Android";

    public static string ToCountryCode(string? language) => language switch
    {
        "English" => "EN",
        "Russian" => "RU",
        _ => "ZZ",
    };

    public void initialize(string deviceId)
    {
        (id, platform, deviceType) = (deviceId, getPlatform(), "Desktop");
        // Never the machine's own name, which is often its owner's.
        deviceModel = deviceName = RuntimeInformation.RuntimeIdentifier;
        operatingSystem = RuntimeInformation.OSDescription;
        operatingSystemFamily = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux";
        (processorCount, processorType) = (System.Environment.ProcessorCount, RuntimeInformation.ProcessArchitecture.ToString());
        systemMemorySize = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / BYTES_IN_A_MEGABYTE);
        systemLanguage = SystemLanguages.find(World.current.options.language).ToString();
        isTablet = ScreenUtils.getAspectRatio() == AspectRatio.SQUARE;
        (screenWidth, screenHeight, dpi) = (Screen.width, Screen.height, USUAL_DPI);
        timeOffset = World.current.clock.localNow.Offset.Hours;
    }

    public void setIp(IPAddress address) => (netUpdate, ip) = (true, address.ToString());
}
