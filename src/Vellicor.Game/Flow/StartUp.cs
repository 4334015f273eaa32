namespace Vellicor.Game;

/// <summary>Runs the steps of the start; see <see cref="StartStep"/>.</summary>
public static class StartUp
{
    public static void Run(StartStep step)
    {
        var rooms = World.Current.Rooms.All<StartUpAttribute>().Where(room => room.Mark.Step == step);
        foreach (Marked<StartUpAttribute> room in rooms.OrderBy(room => room.Mark.Order))
            room.Method.CreateDelegate<Action>()();
    }
}
