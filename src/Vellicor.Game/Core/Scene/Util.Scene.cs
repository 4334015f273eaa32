using System.Numerics;

namespace Vellicor.Game;

public static partial class Util
{
    public static string GetPrefabPath(eGamePrefabType kind, string name) => TemplateAttribute.GetPath(kind, name);

    public static bool IsExistPrefab(string path) => World.Current.Registry.FindTemplate(path) is not null;

    /// <summary>A new object from its template. A missing template gives a visible stand-in and a line in the log.</summary>
    public static SceneObject CreateGameObject(eGamePrefabType kind, string name) => CreateGameObject(GetPrefabPath(kind, name));

    internal static SceneObject CreateGameObject(string path)
    {
        if (World.Current.Registry.FindTemplate(path) is { } build)
        {
            SceneObject made = build();
            made.SetActive(true);
            return made;
        }
        Log.Error($"Error CreateGameObject, path:{path}, name:{path[(path.LastIndexOf('/') + 1)..]}");
        return CreatePlaceholder(path);
    }

    public static FadeInOut GetFade() => CreateGameObject(eGamePrefabType.UI, "FadeInOut").GetRequiredComponent<FadeInOut>();

    public static void SetParent(SceneObject moved, SceneObject parent) => moved.SetParent(parent);

    /// <summary>Names from the top of the scene down to this object: "Root/Panel/Frame".</summary>
    public static string GetGameObjectPath(SceneObject thing) =>
        thing.Parent is null ? thing.Name : $"{GetGameObjectPath(thing.Parent)}/{thing.Name}";

    public static void DestroyChild(SceneObject parent)
    {
        foreach (SceneObject child in parent.Children)
            child.Destroy();
    }

    public static void SetActiveChild(SceneObject parent, bool active, bool recursive)
    {
        foreach (SceneObject child in parent.Children)
        {
            child.SetActive(active);
            if (recursive)
                SetActiveChild(child, active, recursive: true);
        }
    }

    sealed class LatestLayer
    {
        public eLayerType layer = eLayerType.UI;
    }

    /// <summary>Gives a tree its layer mark. Unless it is forced, what hangs below "Exclude" or "AssetInfo" keeps its own, and so does all of the guild's.</summary>
    public static void SetLayer(SceneObject root, eLayerType layer, bool force)
    {
        if (force || root.Name is not ("Exclude" or "AssetInfo") && !IsOfGuild(root))
            Spread(root, layer, force, child => SetLayer(child, layer, force));
    }

    /// <summary>The same, and what hangs below "AssetInfo" takes the mark as well.</summary>
    public static void ForceSetLayer(SceneObject root, eLayerType layer)
    {
        if (root.Name != "Exclude" && !IsOfGuild(root))
            Spread(root, layer, force: false, child => ForceSetLayer(child, layer));
    }

    /// <summary>Gives a whole tree the mark that was given last.</summary>
    public static void SetToCurrentLayer(SceneObject root) => SetLayer(root, World.Current.GetSharedState<LatestLayer>().layer, force: true);

    static void Spread(SceneObject root, eLayerType layer, bool force, Action<SceneObject> goOn)
    {
        World.Current.GetSharedState<LatestLayer>().layer = layer;
        root.Layer = (int)layer;
        foreach (SceneObject child in root.Children)
        {
            if (force || !IsOfGuild(child))
                child.Layer = (int)layer;
            goOn(child);
        }
    }

    static bool IsOfGuild(SceneObject thing) => (eLayerType)thing.Layer is eLayerType.GuildUI or eLayerType.GuildUIUnit or eLayerType.GuildNameUI;

    public static Color ToColor(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public static void CopyToClipboard(string text) => World.Current.GetService<IClipboard>().Text = text;

    static SceneObject CreatePlaceholder(string path)
    {
        var made = new SceneObject(path);
        Label label = made.AddComponent<Label>();
        label.Style = new TextStyle(15f, Color.FromHex("FF7A66"));
        label.Text = path;
        return made;
    }
}
