namespace Vellicor.Game;

/// <summary>Lets units say something: each has one balloon at most.</summary>
public sealed class BalloonManager : Singleton<BalloonManager>
{
    readonly Dictionary<Unit, Balloon> balloonList = [];

    /// <summary>What the unit has said before is replaced.</summary>
    public void Show(string text, Unit unit, float duration)
    {
        if (!balloonList.TryGetValue(unit, out Balloon? balloon) || !balloon.Exists())
            balloonList[unit] = balloon = Balloon.Build(unit);
        balloon.Show(text, duration);
    }

    public void DoDestroy(Unit unit)
    {
        if (balloonList.Remove(unit, out Balloon? balloon) && balloon.Exists())
            balloon.Object.Destroy();
    }

    public void Clear()
    {
        foreach (Unit unit in balloonList.Keys.ToArray())
            DoDestroy(unit);
    }
}
