using System.Numerics;

namespace Vellicor.Game;

/// <summary>A red disc at the upper right corner of something, for as long as something good waits there. It looks for itself, while it is seen.</summary>
sealed class Mark : Component
{
    /// <summary>Looks in a second. All marks look in the same frame: that takes less than a millisecond, and leaves the others free.</summary>
    const double Pace = 5.0;

    Func<bool> isDue = null!;    // bound by Put
    Vector2 corner;
    Badge? disc;
    long looked = -1;

    /// <summary>As it was seen last.</summary>
    public bool IsShown { get; private set; }

    /// <param name="x">The corner's place.</param>
    /// <param name="off">So far beyond the corner.</param>
    /// <param name="isDue">Asked a few times a second: it changes nothing, and has its answer ready.</param>
    public static Mark Put(SceneObject place, float x, Func<bool> isDue, float off = 0f) => Put(place, new Vector2(x + off, -off), isDue);

    public static Mark Put(SceneObject place, Vector2 corner, Func<bool> isDue)
    {
        Mark mark = place.Add<Mark>();
        (mark.isDue, mark.corner) = (isDue, corner);
        return mark;
    }

    protected override void OnActivate() => looked = -1;

    protected override void OnFrame()
    {
        long now = (long)(World.RunTime.TotalSeconds * Pace);
        if (now == looked)
            return;
        looked = now;
        if (isDue() == IsShown)
            return;
        IsShown = !IsShown;
        (disc ??= Kit.Badge(Object, corner)).Object.SetActive(IsShown);
    }
}
