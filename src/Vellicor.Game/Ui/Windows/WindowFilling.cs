using System.Reflection;

namespace Vellicor.Game;

/// <summary>
/// Passes the values with which a window is opened to the component that shows them. The component implements <see cref="iShow"/>
/// or one of the interfaces like it with parameters.
/// </summary>
static class WindowFilling
{
    static readonly Type[] showInterfaces = [typeof(iShow), typeof(iShow<>), typeof(iShow<,>), typeof(iShow<,,>), typeof(iShow<,,,>)];

    /// <summary>
    /// Finds the method that fills the window with these values. Throws an exception if no method accepts the values.
    /// </summary>
    /// <returns>An action that calls the method. It must be called when the window is open.</returns>
    public static Action CheckValuesAndGetFillAction(SceneObject window, object?[] values)
    {
        var acceptedTypes = new List<string>();
        foreach (Component component in window.Components)
        {
            foreach (MethodInfo showMethod in FindShowMethods(component))
            {
                ParameterInfo[] parameters = showMethod.GetParameters();
                object?[]? arguments = ConvertToArguments(parameters, values);
                if (arguments is not null)
                    return () => showMethod.Invoke(component, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
                acceptedTypes.Add(FormatTypes(parameters.Select(parameter => parameter.ParameterType)));
            }
        }

        bool hasNoShowMethod = acceptedTypes.Count == 0;
        if (hasNoShowMethod && values.Length == 0)
            return () => { };    // a window whose content never changes
        string givenTypes = FormatTypes(values.Select(value => value?.GetType()));
        string expectedTypes = hasNoShowMethod ? "nothing" : string.Join(" or ", acceptedTypes);
        throw new ArgumentException($"The window {window.Name} is opened with {givenTypes}, but takes {expectedTypes}.");
    }

    /// <summary>Finds the methods with which a component implements <see cref="iShow"/> and the interfaces like it.</summary>
    static IEnumerable<MethodInfo> FindShowMethods(Component component)
    {
        Type componentType = component.GetType();
        foreach (Type implementedInterface in componentType.GetInterfaces())
        {
            Type definition = implementedInterface.IsGenericType ? implementedInterface.GetGenericTypeDefinition() : implementedInterface;
            if (showInterfaces.Contains(definition))
                yield return GetOnlyMethod(componentType, implementedInterface);
        }
    }

    /// <summary>Returns the method with which a component implements the only method of an interface.</summary>
    static MethodInfo GetOnlyMethod(Type componentType, Type interfaceWithOneMethod)
    {
        MethodInfo[] implementingMethods = componentType.GetInterfaceMap(interfaceWithOneMethod).TargetMethods;
        return implementingMethods[0];
    }

    /// <summary>Converts the values to arguments for these parameters. Returns null if their number or their types don't match the parameters.</summary>
    static object?[]? ConvertToArguments(ParameterInfo[] parameters, object?[] values)
    {
        if (parameters.Length != values.Length)
            return null;
        var arguments = new object?[values.Length];
        for (int i = 0; i < values.Length; i++)
        {
            // Callers may pass an int for an amount of type long.
            bool mustWiden = values[i] is int && parameters[i].ParameterType == typeof(long);
            arguments[i] = mustWiden ? (long)(int)values[i]! : values[i];
            if (!Accepts(parameters[i], arguments[i]))
                return null;
        }
        return arguments;
    }

    static bool Accepts(ParameterInfo parameter, object? argument)
    {
        if (argument is null)
            return new NullabilityInfoContext().Create(parameter).WriteState == NullabilityState.Nullable;
        return parameter.ParameterType.IsInstanceOfType(argument);
    }

    static string FormatTypes(IEnumerable<Type?> types) => $"({string.Join(", ", types.Select(type => type?.Name ?? "null"))})";
}
