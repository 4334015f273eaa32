using System.Numerics;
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
    /// while the battle isn't paused, as it is in the gallery. The last one opens web pages that only other servers have.
    /// </summary>
    static readonly string[] classesWithIdleButtons = [nameof(AccountList), nameof(IceKingdomMineWindow), nameof(DungeonOnMap), nameof(SystemPopup)];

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
    public List<string> IdleButtons =>
        [.. from idle in scenesOfIdleButtons
            where !workingButtons.Contains(idle.Key) && !classesWithIdleButtons.Any(idle.Key.Contains)
            select $"{idle.Key}, scene \"{idle.Value}\""];

    /// <summary>Opens a scene, and clicks all buttons that haven't worked yet.</summary>
    /// <param name="clickedButtons">The buttons that were already clicked in this scene.</param>
    /// <returns>Whether a click has removed other buttons before they could be clicked.</returns>
    bool ClickNewButtons(string scene, HashSet<string> clickedButtons)
    {
        using World world = Gallery.Open(scene, world => world.SetService<ILog>(new LogKeeper()));
        SoundManager.PlayButtonClick();    // The first sound creates an object, which would count as a change.
        Step(world, OpeningFrames);
        ShownRooms.UnionWith(Room.FindAll(world).Where(room => room.IsShown(world)).Select(room => room.Builder));

        bool hasMissedButtons = false;
        Button[] buttons = [.. SceneSearch.FindTargets(world).OfType<Button>().Where(IsUseful)];
        foreach (Button button in buttons)
        {
            string name = GetName(button);
            if (workingButtons.Contains(name) || clickedButtons.Contains(name))
                continue;
            bool isStillThere = SceneSearch.GetsClicks(world, button) && IsUseful(button);
            if (!isStillThere)
            {
                hasMissedButtons = true;
                continue;
            }
            clickedButtons.Add(name);
            if (ChangesScene(world, button))
                workingButtons.Add(name);
            else
                scenesOfIdleButtons[name] = scene;
        }
        return hasMissedButtons;
    }

    /// <summary>Whether a click on a button should do something. The buttons of the gallery itself needn't, and the chosen one of several buttons neither.</summary>
    static bool IsUseful(Button button)
    {
        bool isOfGame = button.Clicked?.Method.Module.Assembly == typeof(Kit).Assembly;
        if (!isOfGame || !button.CanClick || button.Object.GetComponent<KitButton>() is { IsChosen: true })
            return false;
        TabControl? tabs = button.Object.Parent?.GetComponent<TabControl>();
        bool isOpenTab = tabs is not null && tabs.GetActiveIndex() >= 0 && tabs.GetTabObject(tabs.GetActiveIndex()) == button.Object;
        return !isOpenTab;
    }

    /// <summary>The method that a click calls. All windows with tabs share one method, so the name of the window is added.</summary>
    static string GetName(Button button)
    {
        MethodInfo method = button.Clicked!.Method;
        string name = $"{method.DeclaringType}.{method.Name}";
        bool isTab = name.Contains(nameof(TabControl), StringComparison.Ordinal);
        return isTab ? $"{name} in {WindowManager.Instance.GetTopWindowType()}" : name;
    }

    /// <summary>
    /// Clicks a button. Returns whether that changes anything but the look of tabs, opens a web page, scrolls something, or closes what the button belongs to.
    /// </summary>
    static bool ChangesScene(World world, Button button)
    {
        string contentBefore = Describe(world);
        Vector2[] scrollPositionsBefore = GetScrollPositions(world);
        button.Click();
        bool hasOpenedPage = ((HeadlessDesktop)world.GetService<IBrowser>()).LastOpenedPage is not null;
        if (hasOpenedPage || Describe(world) != contentBefore)
            return true;
        Step(world, ClosingFrames);
        return !SceneSearch.GetsClicks(world, button) || !GetScrollPositions(world).SequenceEqual(scrollPositionsBefore);
    }

    static Vector2[] GetScrollPositions(World world) => [.. world.Root.GetComponentsInChildren<Panel>().Select(panel => panel.ContentOffset)];

    static void Step(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
            world.Step(FrameTime);
    }

    /// <summary>Lists all active objects with their sizes, texts and pictures.</summary>
    static string Describe(World world)
    {
        var description = new StringBuilder();
        Add(world.Root);
        return description.ToString();

        void Add(SceneObject sceneObject)
        {
            if (!sceneObject.IsActive || sceneObject.GetComponent<TabControl>() is not null)
                return;
            string? text = sceneObject.GetComponent<Label>()?.Text;
            string? picture = sceneObject.GetComponent<Sprite>()?.SpriteName;
            description.AppendLine($"{sceneObject.Name} {sceneObject.GetComponent<Graphic>()?.Box} {text} {picture}");
            foreach (SceneObject child in sceneObject.Children)
                Add(child);
        }
    }
}
