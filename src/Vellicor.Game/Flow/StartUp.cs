namespace Vellicor.Game;

/// <summary>Runs the steps of the start; see <see cref="StartStep"/>.</summary>
public static class StartUp
{
    public static void Run(StartStep step)
    {
        foreach (Marked<StartUpAttribute> room in World.Current.Rooms.All<StartUpAttribute>().Where(room => room.Mark.Step == step).OrderBy(room => room.Mark.Order))
            room.Method.CreateDelegate<Action>()();
    }
}
