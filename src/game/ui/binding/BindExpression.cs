/*
 * Evaluates a boolean expression over model flags and passes the result to show. init listens to
 * the path of each variable and evaluates once; later stores of a non-null value evaluate the
 * whole expression again.
 */
namespace Velmora.Game.Ui.Binding;

/// <summary>The base of views that follow a condition such as "isOpen &amp; (!isEmpty)" over flags.</summary>
public abstract class BindExpression : BindView
{
    [Field] private string _key = "";

    /// <inheritdoc/>
    public override void init()
    {
        letGo();
        // A name that occurs twice gets one listener, or each store would evaluate twice.
        foreach (var name in Utills.BooleanExpressionEvaluator.getVariables(_key).Distinct())
            listen(getFullPath(name), onChanged);
        evaluate();
    }

    /// <inheritdoc/>
    public override void logValues()
    {
        base.logValues();
        Log.info($"{_key}:{Utills.BooleanExpressionEvaluator.evaluateExpression(isSet, _key)}");
    }

    /// <summary>Shows whether the condition holds.</summary>
    protected abstract void show(bool value);

    private void onChanged(object? value)
    {
        if (value != null)
            evaluate();
    }

    private void evaluate() => show(Utills.BooleanExpressionEvaluator.evaluateExpression(isSet, _key));

    /// <summary>
    /// A missing flag counts as false, so its negation holds; a value that is no bool throws.
    /// </summary>
    private bool isSet(string name)
    {
        var path = getFullPath(name);
        return getModel().getRootContext().getValueByPath(path) switch
        {
            null => false,
            bool flag => flag,
            var other => throw Values.mismatch(other, typeof(bool), path, this),
        };
    }
}
