using System.Reflection;

namespace Velmora.Tests;

/// <summary>Stands in for any service: notes what it is told, and answers what the test says, or nothing.</summary>
public class CallNotes : DispatchProxy
{
    private string _name = "";
    private List<string> _calls = [];
    private Func<string, object?>? _answer;

    /// <param name="calls">Takes each call as "IService.operation first argument"; questions for a value are left out.</param>
    /// <param name="answer">The answer by the operation's name.</param>
    public static T create<T>(List<string> calls, Func<string, object?>? answer = null) where T : class
    {
        var service = Create<T, CallNotes>();
        var notes = (CallNotes)(object)service;
        (notes._name, notes._calls, notes._answer) = (typeof(T).Name, calls, answer);
        return service;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        if (!targetMethod!.IsSpecialName)
            _calls.Add($"{_name}.{targetMethod.Name} {args!.FirstOrDefault(static x => x is not Delegate)}".TrimEnd());
        var type = targetMethod.ReturnType;
        return _answer?.Invoke(targetMethod.Name) ?? (type.IsValueType && type != typeof(void) ? Activator.CreateInstance(type) : null);
    }
}
