namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Numbers to tune, which count only while they are in use.</summary>
public abstract class BaseScriptableSettings : DataAsset
{
    [Field] public bool InUse;
}
