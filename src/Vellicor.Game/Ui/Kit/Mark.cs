using System.Numerics;

namespace Vellicor.Game;

/// <summary>A red disc at the upper right corner of something, for as long as something good waits there. It looks for itself, while it is seen.</summary>
sealed class Mark : Component
{
    sealed class Shared
    {
        public int marks;
    }

    /// <summary>Seconds from one look to the next. Each mark has its own, so that they don't all look in the same frame.</summary>
    readonly float pause = 0.15f + World.Current.Shared<Shared>().marks++ % 10 * 0.01f;

    Func<bool> isDue = null!;    // bound by Put
    Vector2 corner;
    Badge? disc;
    float untilLook;

    /// <summary>As it was seen last.</summary>
    public bool IsShown { get; private set; }

    /// <param name="x">The corner's place.</param>
    /// <param name="off">So far beyond the corner.</param>
    /// <param name="isDue">Asked a few times a second: it changes nothing, and has its answer ready.</param>
    public static Mark Put(SceneObject place, float x, Func<bool> isDue, float off = 0f) => Put(place, new Vector2(x + off, -off), isDue);

    public static Mark Put(SceneObject place, Vector2 corner, Func<bool> isDue)
    {
        Mark mark = place.Get<Mark>() ?? place.Add<Mark>();
        (mark.isDue, mark.corner, mark.untilLook) = (isDue, corner, 0f);
        return mark;
    }

    protected override void OnActivate() => untilLook = 0f;

    protected override void OnFrame()
    {
        untilLook -= FrameTime;
        if (untilLook > 0f)
            return;
        untilLook = pause;
        if (isDue() == IsShown)
            return;
        IsShown = !IsShown;
        (disc ??= Kit.Badge(Object, corner)).Object.SetActive(IsShown);
    }
}
