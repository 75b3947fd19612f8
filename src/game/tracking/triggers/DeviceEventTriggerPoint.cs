/*
 * Decides when to fire from three flags and one stored setting. Both handlers end in
 * checkConditionsToFulfill, which waits for the address lookup to finish, whether it succeeded or
 * not.
 */
namespace Velmora.Game.Tracking.Triggers;

/// <summary>The device is due to be described: once a run, until that has been done with its address.</summary>
public sealed class DeviceEventTriggerPoint : TrackingEventTriggerPoint
{
    private const string SENT_KEY = "TrackingGeoDataReceivedAndSent";

    private bool _isGeoDataChecked;
    private bool _isGeoDataReceivedSuccessfully;
    private bool _eventSent;

    public void onGeoDataReceived(bool success)
    {
        (_isGeoDataChecked, _isGeoDataReceivedSuccessfully) = (true, success);
        checkConditionsToFulfill();
    }

    public void onUnknownDeviceRecieved()
    {
        // Allows another report, but if one was already sent in this run, _eventSent holds it back
        // until the next.
        World.current.settings.setInt(SENT_KEY, 0);
        checkConditionsToFulfill();
    }

    public void checkConditionsToFulfill()
    {
        if (!_isGeoDataChecked || _eventSent || World.current.settings.getInt(SENT_KEY) == 1)
            return;
        fire();
        _eventSent = true;
        // After a failed lookup the setting stays unset, so the next run reports again.
        if (_isGeoDataReceivedSuccessfully)
            World.current.settings.setInt(SENT_KEY, 1);
    }
}
