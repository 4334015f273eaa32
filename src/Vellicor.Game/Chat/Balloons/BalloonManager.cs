namespace Vellicor.Game;

/// <summary>Shows speech balloons above units. Each unit has at most one.</summary>
public sealed class BalloonManager : Singleton<BalloonManager>
{
    readonly Dictionary<Unit, Balloon> balloonsByUnit = [];

    /// <summary>Shows a text above a unit. It replaces the text that the unit is showing.</summary>
    /// <param name="duration">Seconds for which the text is shown, without the time in which the battle is paused.</param>
    public void Show(string text, Unit unit, float duration)
    {
        if (!balloonsByUnit.TryGetValue(unit, out Balloon? balloon) || !balloon.Exists())
        {
            balloon = Balloon.Build(unit);
            balloonsByUnit[unit] = balloon;
        }
        balloon.Show(text, duration);
    }

    /// <summary>Removes the balloon of a unit, if it has one.</summary>
    public void Remove(Unit unit)
    {
        if (balloonsByUnit.Remove(unit, out Balloon? balloon) && balloon.Exists())
            balloon.Object.Destroy();
    }

    /// <summary>Removes all balloons.</summary>
    public void Clear()
    {
        foreach (Unit unit in balloonsByUnit.Keys.ToArray())
            Remove(unit);
    }
}
