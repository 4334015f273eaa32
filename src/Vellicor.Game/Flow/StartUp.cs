namespace Vellicor.Game;

/// <summary>Runs the steps of the start; see <see cref="StartStep"/>.</summary>
public static class StartUp
{
    public static void Run(StartStep step)
    {
        var rooms = World.Current.Registry.GetMethods<StartUpAttribute>().Where(room => room.Attribute.Step == step);
        foreach (RegisteredMethod<StartUpAttribute> room in rooms.OrderBy(room => room.Attribute.Order))
            room.Method.CreateDelegate<Action>()();
    }
}
