namespace Velmora.Game.App.Session;

/// <inheritdoc cref="IApplicationActions"/>
public sealed class ApplicationActions : Component, IApplicationActions
{
    public event Action<float>? onFixedUpdate;

    public Action onStart { get; set; } = () => { };

    public Action onPause { get; set; } = () => { };

    public Action onResume { get; set; } = () => { };

    public Action<float> onUpdate { get; set; } = _ => { };

    protected override void onCreated() => onStart();

    protected override void onFrame() => onUpdate(World.current.clock.passedDelta);

    protected override void onFixedStep() => onFixedUpdate?.Invoke(Clock.fixedStep);

    protected override void onPaused() => onPause();

    protected override void onResumed() => onResume();
}
