using Newtonsoft.Json.Serialization;

namespace Velmora.Game.Core.Json;

/// <summary>Sets a member that is never absent: a null in the text leaves it as it was.</summary>
internal sealed class KeepingValueProvider(IValueProvider inner) : IValueProvider
{
    public object? GetValue(object target) => inner.GetValue(target);

    public void SetValue(object target, object? value)
    {
        if (value != null)
            inner.SetValue(target, value);
    }
}
