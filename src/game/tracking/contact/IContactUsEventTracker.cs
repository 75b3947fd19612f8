namespace Velmora.Game.Tracking.Contact;

/// <summary>Sends the support what has happened in this run.</summary>
public interface IContactUsEventTracker
{
    void sendData();

    /// <summary>The last change of scene that was begun.</summary>
    string getTransition();
}
