namespace Velmora.Game.Rooms.Scene.Cameras;

/// <summary>Undoes a drag that was so short that it was meant as a tap.</summary>
public interface IMoveRestrictionsHandler
{
    bool NeedRestrictPosiion { get; }

    void start();

    void end();

    void calculateMoveDelta();

    void calculateTimeDelta();

    void resetMovement();
}
