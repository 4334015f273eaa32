using System.Globalization;
using System.Numerics;
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Gives each object of a scene a path, and finds objects by their paths. Also finds everything that can be clicked.</summary>
public static class SceneSearch
{
    /// <summary>Returns the names of the object and of its ancestors, separated by slashes. If siblings have the same name, a number is added: "button#2".</summary>
    public static string GetPath(SceneObject sceneObject)
    {
        SceneObject? parent = sceneObject.Parent;
        if (parent is null)
            return "";
        int number = GetNumberAmongNamesakes(sceneObject, parent);
        string name = number == 1 ? sceneObject.Name : $"{sceneObject.Name}#{number}";
        return parent.Parent is null ? name : $"{GetPath(parent)}/{name}";
    }

    static int GetNumberAmongNamesakes(SceneObject sceneObject, SceneObject parent)
    {
        int number = 1;
        foreach (SceneObject sibling in parent.Children)
        {
            if (sibling == sceneObject)
                break;
            if (sibling.Name == sceneObject.Name && !sibling.IsDestroyed)
                number++;
        }
        return number;
    }

    public static SceneObject? Find(World world, string path)
    {
        SceneObject? sceneObject = world.Root;
        foreach (string step in path.Split('/'))
        {
            string[] nameAndNumber = step.Split('#');
            string name = nameAndNumber[0];
            int number = nameAndNumber.Length == 1 ? 1 : int.Parse(nameAndNumber[1], CultureInfo.InvariantCulture);
            IEnumerable<SceneObject> namesakes = sceneObject.Children.Where(child => child.Name == name && !child.IsDestroyed);
            sceneObject = namesakes.ElementAtOrDefault(number - 1);
            if (sceneObject is null)
                return null;
        }
        return sceneObject;
    }

    /// <summary>Whether a question with this text is open, even below other windows.</summary>
    public static bool IsQuestionOpen(string question)
    {
        if (!WindowManager.Instance.IsWindowOpen(eWindowType.SimpleConfirm))
            return false;
        IEnumerable<Label> labels = CanvasLayer.Get(eCanvasLayer.Windows).GetComponentsInChildren<Label>();
        return labels.Any(label => label.Object.IsActive && label.Text == Locale.Text(question));
    }

    /// <summary>Returns a point of a control on the canvas.</summary>
    /// <param name="x">The distance from the centre to the right, as a ratio of the control's width.</param>
    /// <param name="y">The distance from the centre down, as a ratio of the control's height.</param>
    public static Vector2 GetPosition(TouchTarget target, float x = 0f, float y = 0f)
    {
        Rect box = target.TouchBox;
        Vector2 localPosition = box.Centre + new Vector2(box.Width * x, box.Height * y);
        return Vector2.Transform(localPosition, target.Object.PictureToCanvasMatrix);
    }

    /// <summary>Finds all controls that get a click on their centre.</summary>
    public static IEnumerable<TouchTarget> FindTargets(World world) => FindAllTargets(world.Root).Where(target => GetsClicks(world, target));

    /// <summary>Whether a control gets a click on its centre.</summary>
    public static bool GetsClicks(World world, TouchTarget target) => target.Exists() && HitTest.FindTarget(world, GetPosition(target)) == target;

    /// <summary>Finds all active controls, including those that are covered by others.</summary>
    static IEnumerable<TouchTarget> FindAllTargets(SceneObject root)
    {
        var remainingObjects = new Stack<SceneObject>([root]);
        while (remainingObjects.TryPop(out SceneObject? sceneObject))
        {
            if (!sceneObject.IsActive)
                continue;
            if (sceneObject.GetComponent<TouchTarget>() is { IsTouchable: true } target)
                yield return target;
            foreach (SceneObject child in sceneObject.Children)
                remainingObjects.Push(child);
        }
    }
}
