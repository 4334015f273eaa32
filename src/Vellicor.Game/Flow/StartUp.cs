namespace Vellicor.Game;

/// <summary>Runs the methods that take part in the start of the game, see <see cref="StartUpAttribute"/>.</summary>
public static class StartUp
{
    /// <summary>Calls all methods of a step in their order.</summary>
    public static void Run(StartStep step)
    {
        var methods = World.Current.Registry.GetMethods<StartUpAttribute>()
            .Where(method => method.Attribute.Step == step)
            .OrderBy(method => method.Attribute.Order);
        foreach (RegisteredMethod<StartUpAttribute> method in methods)
        {
            Action startUp = method.Method.CreateDelegate<Action>();
            startUp();
        }
    }
}
