using System.Reflection;

namespace Vellicor.Game;

/// <summary>Hands a window what it is opened with. A window that can't take it isn't opened: it would show its last contents.</summary>
static class WindowFilling
{
    static readonly Type[] forms = [typeof(iShow), typeof(iShow<>), typeof(iShow<,>), typeof(iShow<,,>), typeof(iShow<,,,>)];

    /// <summary>Finds what takes these values; to be called when the window is open. Throws when the window takes others.</summary>
    public static Action Find(SceneObject window, object?[] values)
    {
        var taken = new List<string>();
        foreach (Component component in window.Components)
            foreach (Type form in component.GetType().GetInterfaces())
            {
                if (!forms.Contains(form.IsGenericType ? form.GetGenericTypeDefinition() : form))
                    continue;
                MethodInfo show = component.GetType().GetInterfaceMap(form).TargetMethods[0];
                if (Fit(show.GetParameters(), values) is { } fitting)
                    return () => show.Invoke(component, BindingFlags.DoNotWrapExceptions, binder: null, fitting, culture: null);
                taken.Add(Names(show.GetParameters().Select(parameter => parameter.ParameterType)));
            }
        if (taken.Count == 0 && values.Length == 0)
            return () => { };
        throw new ArgumentException($"The window {window.Name} is opened with {Names(values.Select(value => value?.GetType()))}, but takes {(taken.Count == 0 ? "nothing" : string.Join(" or ", taken))}.");
    }

    static object?[]? Fit(ParameterInfo[] parameters, object?[] values)
    {
        if (parameters.Length != values.Length)
            return null;
        var fitting = new object?[values.Length];
        for (int i = 0; i < values.Length; i++)
        {
            // An amount is easily written as an int.
            fitting[i] = values[i] is int number && parameters[i].ParameterType == typeof(long) ? (long)number : values[i];
            if (fitting[i] is null ? !TakesNull(parameters[i]) : !parameters[i].ParameterType.IsInstanceOfType(fitting[i]))
                return null;
        }
        return fitting;
    }

    static bool TakesNull(ParameterInfo parameter) => new NullabilityInfoContext().Create(parameter).WriteState == NullabilityState.Nullable;

    static string Names(IEnumerable<Type?> types) => $"({string.Join(", ", types.Select(type => type?.Name ?? "null"))})";
}
