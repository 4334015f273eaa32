using System.Numerics;
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Names the things of a scene by their place, and finds them again.</summary>
static class Scenery
{
    /// <summary>Twins are numbered from the second one on.</summary>
    public static string PathOf(SceneObject thing)
    {
        if (thing.Parent is not { } parent)
            return "";
        int twins = 1;
        foreach (SceneObject sibling in parent.Children)
            if (sibling == thing)
                break;
            else if (sibling.Name == thing.Name && !sibling.IsDestroyed)
                twins++;
        string name = twins == 1 ? thing.Name : $"{thing.Name}#{twins}";
        return parent.Parent is null ? name : $"{PathOf(parent)}/{name}";
    }

    public static SceneObject? Find(World world, string path)
    {
        SceneObject? place = world.Root;
        foreach (string step in path.Split('/'))
        {
            string[] parts = step.Split('#');
            int twin = parts.Length == 1 ? 1 : int.Parse(parts[1], System.Globalization.CultureInfo.InvariantCulture);
            place = place.Children.Where(child => child.Name == parts[0] && !child.IsDestroyed).ElementAtOrDefault(twin - 1);
            if (place is null)
                return null;
        }
        return place;
    }

    /// <summary>A question with this text is open, perhaps below other windows.</summary>
    public static bool IsAsked(string question) => MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.SimpleConfirm)
        && CanvasLayer.Get(eCanvasLayer.Windows).GetComponentsInChildren<Label>().Any(label => label.Object.IsActive && label.Text == Locale.Text(question));

    /// <param name="x">How far from the middle, as a share of the thing's width.</param>
    /// <param name="y">The same for its height.</param>
    public static Vector2 PlaceOn(TouchTarget target, float x = 0f, float y = 0f)
    {
        Rect box = target.TouchBox;
        return Vector2.Transform(box.Centre + new Vector2(box.Width * x, box.Height * y), target.Object.PictureToCanvasMatrix);
    }

    /// <summary>Everything that can be touched at its middle.</summary>
    public static IEnumerable<TouchTarget> Targets(World world) => Below(world.Root).Where(target => HitTest.FindTarget(world, PlaceOn(target)) == target);

    static IEnumerable<TouchTarget> Below(SceneObject thing)
    {
        var open = new Stack<SceneObject>([thing]);
        while (open.TryPop(out SceneObject? next))
        {
            if (!next.IsActive)
                continue;
            if (next.GetComponent<TouchTarget>() is { IsTouchable: true } target)
                yield return target;
            foreach (SceneObject child in next.Children)
                open.Push(child);
        }
    }
}
