using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The view of one region, whose land is higher than it. Places on the land are counted from the middle of its lowest page, and y goes up.
/// </summary>
public sealed class MapScroll : Component
{
    public const float Width = 700f, Height = 602f;

    const float Near = 0.5f;

    ScrollPanel panel = null!;    // bound by Build
    Routine? gliding;

    /// <summary>What stands on the land hangs below this; <see cref="PlaceOnLand"/> gives it its place.</summary>
    public SceneObject Land { get; private set; } = null!;

    /// <summary>The player looks at a place of their own choice, by moving the land or by coming from there.</summary>
    public bool IsMovedByPlayer { get; private set; }

    /// <summary>The height of the land that is in the middle of the view.</summary>
    public float MiddleY => panel.MaxOffset - panel.Offset;

    /// <param name="landHeight">From the foot of the lowest page.</param>
    internal static MapScroll Build(SceneObject view, string name, float landHeight)
    {
        Panel clip = Kit.Panel(view, name, new Rect(0f, 0f, Width, Height));
        clip.ClipsContent = true;
        MapScroll scroll = clip.Object.AddComponent<MapScroll>();
        scroll.panel = clip.Object.AddComponent<ScrollPanel>();
        (scroll.panel.ContentLength, scroll.panel.StopsAtEnds) = (landHeight, true);
        scroll.panel.MovedByPlayer = () => scroll.IsMovedByPlayer = true;
        scroll.Land = Kit.Container(clip.Object, "land", new Rect(Width / 2f, landHeight - Height / 2f, 0f, 0f));
        scroll.MoveTo(0f);
        return scroll;
    }

    /// <summary>Sets a thing on the land.</summary>
    public static void PlaceOnLand(SceneObject thing, Vector3 place) => thing.LocalPosition = new Vector3(place.X, -place.Y, 0f);

    /// <summary>Shows a height of the land in the middle of the view, as far as the land reaches.</summary>
    public void MoveTo(float middle)
    {
        panel.JumpTo(panel.MaxOffset - middle);
        IsMovedByPlayer = false;
    }

    /// <summary>The same for a place at which the player wants to stay.</summary>
    public void MoveToAndStay(float middle)
    {
        MoveTo(middle);
        IsMovedByPlayer = true;
    }

    /// <summary>Like <see cref="MoveTo"/>, but the view goes there if anybody sees it.</summary>
    /// <param name="smoothTime">Seconds after which most of the way is done.</param>
    public void GlideTo(float middle, float smoothTime)
    {
        gliding?.Stop();
        if (!Object.IsActive)
            MoveTo(middle);
        else
            gliding = StartRoutine(coGlide(Math.Clamp(middle, 0f, panel.MaxOffset), smoothTime));
    }

    /// <summary>A spring that comes to rest without swinging. It yields to a hand that moves the land.</summary>
    IEnumerator coGlide(float goal, float smoothTime)
    {
        float pull = 2f / smoothTime, speed = 0f;
        for (float way = MiddleY - goal; MathF.Abs(way) > Near;)
        {
            float rest = MathF.Exp(-pull * FrameTime), push = (speed + pull * way) * FrameTime;
            speed = (speed - pull * push) * rest;
            way = (way + push) * rest;
            MoveTo(goal + way);
            float shown = MiddleY;
            yield return null;
            if (MiddleY != shown)
                yield break;
        }
        MoveTo(goal);
    }
}
