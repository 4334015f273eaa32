using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The scrollable land of one region. Positions on the land are vectors from the middle of the region's lowest page, and their y coordinate goes up.
/// </summary>
public sealed class MapScroll : Component
{
    /// <summary>The size of the view, which is also the size of a page of the land.</summary>
    public const float Width = 700f, Height = 602f;

    /// <summary>When a gliding view is this near to its goal, it jumps there.</summary>
    const float MinGlideDistance = 0.5f;

    ScrollPanel panel = null!;    // assigned by Build
    Routine? glideRoutine;

    /// <summary>The parent of everything on the land. <see cref="PlaceOnLand"/> gives its children their positions.</summary>
    public SceneObject Land { get; private set; } = null!;

    /// <summary>Whether the player has scrolled the land or has chosen what the view shows. Then the view shouldn't follow the player's marker.</summary>
    public bool IsMovedByPlayer { get; private set; }

    /// <summary>The height on the land that is shown in the middle of the view.</summary>
    public float MiddleY => panel.MaxOffset - panel.Offset;

    /// <param name="landHeight">The height of the land that can be scrolled to, from the lower edge of the lowest page.</param>
    internal static MapScroll Build(SceneObject view, string name, float landHeight)
    {
        Panel clip = Kit.Panel(view, name, new Rect(0f, 0f, Width, Height));
        clip.ClipsContent = true;
        MapScroll scroll = clip.Object.AddComponent<MapScroll>();
        scroll.panel = clip.Object.AddComponent<ScrollPanel>();
        scroll.panel.ContentLength = landHeight;
        scroll.panel.StopsAtEnds = true;
        scroll.panel.MovedByPlayer = () => scroll.IsMovedByPlayer = true;

        // The land's origin is the middle of its lowest page.
        float lowestPageMiddleY = landHeight - Height / 2f;
        scroll.Land = new SceneObject("land", clip.Object) { X = Width / 2f, Y = lowestPageMiddleY };
        scroll.MoveTo(0f);
        return scroll;
    }

    /// <summary>Moves an object to a position on the land. The object's y coordinate goes down, as on the canvas.</summary>
    public static void PlaceOnLand(SceneObject sceneObject, Vector3 position) => sceneObject.LocalPosition = new Vector3(WithYDown(position), 0f);

    /// <summary>Converts a position on the land, where y goes up, to the same position with y going down, as all drawing expects it.</summary>
    internal static Vector2 WithYDown(Vector3 landPosition) => new(landPosition.X, -landPosition.Y);

    /// <summary>Scrolls so that this height of the land is in the middle of the view, or as close to it as the ends of the land allow.</summary>
    public void MoveTo(float middleY)
    {
        panel.JumpTo(panel.MaxOffset - middleY);
        IsMovedByPlayer = false;
    }

    /// <summary>
    /// Scrolls to a height of the land that the player wants to see. The view then stays there, as if the player had scrolled by hand, and no longer follows
    /// the player's marker.
    /// </summary>
    public void MoveToAndStay(float middleY)
    {
        MoveTo(middleY);
        IsMovedByPlayer = true;
    }

    /// <summary>Scrolls smoothly to a height of the land. If the region isn't shown, the view jumps there.</summary>
    /// <param name="smoothTime">Seconds in which the view scrolls most of the distance.</param>
    public void GlideTo(float middleY, float smoothTime)
    {
        glideRoutine?.Stop();
        if (!Object.IsActive)
            MoveTo(middleY);
        else
            glideRoutine = StartRoutine(coGlide(Math.Clamp(middleY, 0f, panel.MaxOffset), smoothTime));
    }

    /// <summary>Scrolls smoothly to a height of the land. Stops when the player scrolls the land.</summary>
    IEnumerator coGlide(float goalY, float smoothTime)
    {
        float speed = 0f;
        float distanceToGoal = MiddleY - goalY;
        while (MathF.Abs(distanceToGoal) > MinGlideDistance)
        {
            (distanceToGoal, speed) = MoveDampedSpring(distanceToGoal, speed, smoothTime, FrameTime);
            MoveTo(goalY + distanceToGoal);

            float shownY = MiddleY;
            yield return null;
            bool hasPlayerScrolled = MiddleY != shownY;
            if (hasPlayerScrolled)
                yield break;
        }
        MoveTo(goalY);
    }

    /// <summary>Moves a critically damped spring towards its rest position, which it reaches without swinging past it.</summary>
    /// <param name="distance">The distance from the rest position.</param>
    /// <param name="smoothTime">Seconds in which the spring covers most of the distance.</param>
    /// <returns>The new distance and the new speed.</returns>
    static (float Distance, float Speed) MoveDampedSpring(float distance, float speed, float smoothTime, float elapsedSeconds)
    {
        float frequency = 2f / smoothTime;
        float damping = MathF.Exp(-frequency * elapsedSeconds);
        float movement = (speed + frequency * distance) * elapsedSeconds;
        float newSpeed = (speed - frequency * movement) * damping;
        float newDistance = (distance + movement) * damping;
        return (newDistance, newSpeed);
    }
}
