using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Shows a red dot, the <see cref="Badge"/>, on a widget for as long as something useful can be done there. <see cref="Marks"/> refreshes all of them.
/// </summary>
sealed class Mark : Component
{
    Func<bool> needsRedDot = null!;    // assigned by Add
    Vector2 corner;
    Badge? badge;

    /// <summary>Whether the badge was visible after the last refresh.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Called when the badge has appeared or disappeared.</summary>
    public Action? Changed { get; set; }

    /// <summary>Whether the widget has just appeared. If so, the next frame checks whether its red dot must be shown.</summary>
    public bool NeedsRefresh { get; private set; }

    /// <param name="width">Width of the widget, whose upper right corner gets the badge.</param>
    /// <param name="needsRedDot">Called a few times a second while the widget is visible. It must be quick and change nothing.</param>
    /// <param name="distance">Distance by which the badge is moved away from the corner, to the right and up.</param>
    public static Mark Add(SceneObject widget, float width, Func<bool> needsRedDot, float distance = 0f) =>
        Add(widget, new Vector2(width + distance, -distance), needsRedDot);

    public static Mark Add(SceneObject widget, Vector2 corner, Func<bool> needsRedDot)
    {
        Mark mark = widget.AddComponent<Mark>();
        mark.needsRedDot = needsRedDot;
        mark.corner = corner;
        Marks.Instance.Add(mark);
        mark.RequestRefresh();    // OnActivate isn't called for a widget that is visible already
        return mark;
    }

    /// <summary>Moves the corner to which the red dot will be attached. Has no effect once the dot has been shown.</summary>
    public void MoveToRight(float distance) => corner.X += distance;

    public void Refresh()
    {
        NeedsRefresh = false;
        bool mustBeShown = needsRedDot();
        if (mustBeShown == IsShown)
            return;
        IsShown = mustBeShown;
        badge ??= Kit.Badge(Object, corner);
        badge.Object.SetActive(IsShown);
        Changed?.Invoke();
    }

    protected override void OnActivate() => RequestRefresh();

    void RequestRefresh()
    {
        NeedsRefresh = true;
        Marks.Instance.HasMarksToRefresh = true;
    }
}
