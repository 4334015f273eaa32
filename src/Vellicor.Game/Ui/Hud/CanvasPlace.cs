using System.Numerics;

namespace Vellicor.Game;

public static class CanvasPlace
{
    /// <summary>The box in which a thing is seen on the canvas, wherever its list has scrolled to and whichever camera shows it.</summary>
    public static Rect BoxOnCanvas(this SceneObject thing)
    {
        Matrix3x2 matrix = Matrix3x2.Identity;
        for (SceneObject? place = thing; place is not null; place = place.Parent)
        {
            if (place != thing && place.Get<Panel>() is { } panel)
                matrix *= Matrix3x2.CreateTranslation(panel.Shift);
            if (place != thing && place.Camera is { } camera)
                matrix *= camera.ToCanvasMatrix;
            matrix *= place.LocalMatrix;
        }
        return (thing.Get<Graphic>()?.Box ?? default).Moved(matrix);
    }
}
