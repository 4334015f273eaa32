using System.Numerics;

namespace Vellicor.Game;

/// <summary>A red disc at the upper right corner of something, for as long as something good waits there. <see cref="Marks"/> looks for all of them.</summary>
sealed class Mark : Component
{
    Func<bool> isDue = null!;    // bound by Put
    Vector2 corner;
    Badge? disc;

    /// <summary>As it was seen last.</summary>
    public bool IsShown { get; private set; }

    /// <summary>It has come into view since the last look.</summary>
    public bool IsNew { get; private set; }

    /// <param name="x">The corner's place.</param>
    /// <param name="off">So far beyond the corner.</param>
    /// <param name="isDue">Asked a few times a second: it changes nothing, and has its answer ready.</param>
    public static Mark Add(SceneObject place, float x, Func<bool> isDue, float off = 0f) => Add(place, new Vector2(x + off, -off), isDue);

    public static Mark Add(SceneObject place, Vector2 corner, Func<bool> isDue)
    {
        Mark mark = place.AddComponent<Mark>();
        (mark.isDue, mark.corner) = (isDue, corner);
        Marks.Instance.Add(mark);
        mark.OnActivate();
        return mark;
    }

    public void Refresh()
    {
        IsNew = false;
        if (isDue() == IsShown)
            return;
        IsShown = !IsShown;
        (disc ??= Kit.Badge(Object, corner)).Object.SetActive(IsShown);
    }

    protected override void OnActivate()
    {
        IsNew = true;
        Marks.Instance.NeedsRefresh = true;
    }
}
