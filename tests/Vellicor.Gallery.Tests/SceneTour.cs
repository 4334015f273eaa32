using System.Reflection;
using System.Text;
using Vellicor.Engine;
using Vellicor.Game;
using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>Opens all scenes once, and clicks each kind of button that they show.</summary>
public sealed class SceneTour
{
    /// <summary>Frames after which windows have opened and react to clicks.</summary>
    const int OpeningFrames = 40;

    /// <summary>Frames in which a window that was closed disappears.</summary>
    const int ClosingFrames = 30;

    const float FrameTime = 1f / 60f;

    /// <summary>
    /// Classes with a button that may do nothing. The first two show rows and figures that can only be clicked elsewhere. The figure of the third one works
    /// while the battle isn't paused, as it is in the gallery.
    /// </summary>
    static readonly string[] classesWithIdleButtons = [nameof(AccountList), nameof(IceKingdomMineWindow), nameof(DungeonOnMap)];

    readonly HashSet<string> workingButtons = [];
    readonly Dictionary<string, string> scenesOfIdleButtons = [];

    public SceneTour()
    {
        foreach (string scene in Gallery.Names)
        {
            // Some buttons are gone after a click on another one, so the scene is opened again for them.
            HashSet<string> clickedButtons = [];
            while (ClickNewButtons(scene, clickedButtons)) { }
        }
    }

    /// <summary>The methods that have built the windows and tabs of the scenes.</summary>
    public HashSet<MethodInfo> ShownRooms { get; } = [];

    /// <summary>The buttons that have changed nothing in any scene: the name of the method that a click calls, and a scene.</summary>
    public IEnumerable<(string Button, string Scene)> IdleButtons =>
        scenesOfIdleButtons.Where(idle => !workingButtons.Contains(idle.Key) && !classesWithIdleButtons.Any(idle.Key.Contains))
            .Select(idle => (idle.Key, idle.Value));

    /// <summary>Opens a scene, and clicks all buttons that haven't worked yet.</summary>
    /// <param name="clickedButtons">The buttons that were already clicked in this scene.</param>
    /// <returns>Whether a click has removed other buttons before they could be clicked.</returns>
    bool ClickNewButtons(string scene, HashSet<string> clickedButtons)
    {
        using World world = Gallery.Open(scene, world => world.SetService<ILog>(new LogKeeper()));
        Step(world, OpeningFrames);
        ShownRooms.UnionWith(Room.FindAll(world).Where(room => room.IsShown(world)).Select(room => room.Builder));

        bool hasMissedButtons = false;
        bool isSceneUnchanged = true;
        foreach (Button button in FindButtons(world))
        {
            string name = GetName(button);
            if (workingButtons.Contains(name) || clickedButtons.Contains(name))
                continue;
            if (!isSceneUnchanged && !(SceneSearch.GetsClicks(world, button) && button.CanClick && !IsChosen(button)))
            {
                hasMissedButtons = true;
                continue;
            }
            clickedButtons.Add(name);
            isSceneUnchanged = false;
            if (ChangesScene(world, button))
                workingButtons.Add(name);
            else
                scenesOfIdleButtons[name] = scene;
        }
        return hasMissedButtons;
    }

    /// <summary>Finds the game's buttons that get a click on their centre. The chosen one of several buttons is left out, because a click on it has no effect.</summary>
    static List<Button> FindButtons(World world) =>
        [.. SceneSearch.FindTargets(world).OfType<Button>().Where(button => button.CanClick && IsOfGame(button) && !IsChosen(button))];

    static bool IsOfGame(Button button) => button.Clicked?.Method.Module.Assembly == typeof(Kit).Assembly;

    static bool IsChosen(Button button)
    {
        if (button.Object.GetComponent<KitButton>() is { IsChosen: true })
            return true;
        TabControl? tabs = button.Object.Parent?.GetComponent<TabControl>();
        return tabs is not null && tabs.GetActiveIndex() >= 0 && tabs.GetTabObject(tabs.GetActiveIndex()) == button.Object;
    }

    /// <summary>The method that a click calls. All windows with tabs share one method, so the name of the window is added.</summary>
    static string GetName(Button button)
    {
        MethodInfo method = button.Clicked!.Method;
        string name = $"{method.DeclaringType}.{method.Name}";
        bool isTab = name.Contains(nameof(TabControl), StringComparison.Ordinal);
        return isTab ? $"{name} in {WindowManager.Instance.GetTopWindowType()}" : name;
    }

    /// <summary>Clicks a button. Returns whether that changes anything but the look of tabs, at once or a little later.</summary>
    static bool ChangesScene(World world, Button button)
    {
        string contentBefore = Describe(world, withSprites: true);
        string textsBefore = Describe(world, withSprites: false);
        button.Click();
        if (Describe(world, withSprites: true) != contentBefore)
            return true;
        Step(world, ClosingFrames);
        return Describe(world, withSprites: false) != textsBefore;
    }

    static void Step(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
            world.Step(FrameTime);
    }

    /// <summary>Lists all active objects with their texts.</summary>
    /// <param name="withSprites">Whether the names of sprites are included. Those of units change all the time.</param>
    static string Describe(World world, bool withSprites)
    {
        var description = new StringBuilder();
        Add(world.Root);
        return description.ToString();

        void Add(SceneObject sceneObject)
        {
            if (!sceneObject.IsActive || sceneObject.GetComponent<TabControl>() is not null)
                return;
            description.Append(sceneObject.Name).Append(' ').Append(sceneObject.GetComponent<Label>()?.Text);
            if (withSprites)
                description.Append(sceneObject.GetComponent<Sprite>()?.SpriteName);
            description.AppendLine();
            foreach (SceneObject child in sceneObject.Children)
                Add(child);
        }
    }
}
