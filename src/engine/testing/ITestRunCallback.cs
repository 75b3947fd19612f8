namespace Velmora.Engine;

/// <summary>
/// Told of automated tests, so that a part of the game can leave out what a test would only wait for.
/// A test that wants this tells it itself, before it switches the part on.
/// </summary>
public interface ITestRunCallback
{
    void runStarted();

    void runFinished();

    void testStarted();

    void testFinished();
}
