using System.Numerics;

namespace Vellicor.Testing;

/// <summary>Presses the pointer on controls.</summary>
public static class PointerTouches
{
    /// <summary>
    /// Presses the pointer on the centre of a control. Throws an exception if the control doesn't get the touch, for example because a list would have to be
    /// scrolled first.
    /// </summary>
    public static void PressOn(this World world, SceneObject control)
    {
        string? miss = world.DescribeMiss(control);
        if (miss is not null)
            throw new InvalidOperationException(miss);
        world.Pointer.Press(control.GetCanvasBounds().Centre);
    }

    /// <summary>Says what a touch on the centre of a control hits instead of the control. Returns null if it hits the control.</summary>
    public static string? DescribeMiss(this World world, SceneObject control)
    {
        Vector2 position = control.GetCanvasBounds().Centre;
        SceneObject? touchedObject = HitTest.FindTarget(world, position)?.Object;
        if (touchedObject is null)
        {
            eWindowType openWindow = WindowManager.Instance.GetTopWindowType();
            string reason = openWindow == eWindowType.None ? "" : $" The window {openWindow} lies in front of it.";
            return $"A touch on {SceneSearch.GetPath(control)} at {position} hits nothing.{reason}";
        }

        bool isHit = Contains(control, touchedObject) || Contains(touchedObject, control);
        return isHit ? null : $"A touch on {SceneSearch.GetPath(control)} at {position} hits {SceneSearch.GetPath(touchedObject)}.";
    }

    /// <summary>Whether an object is the container itself, or below it.</summary>
    static bool Contains(SceneObject container, SceneObject sceneObject)
    {
        for (SceneObject? ancestor = sceneObject; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor == container)
                return true;
        }
        return false;
    }
}
