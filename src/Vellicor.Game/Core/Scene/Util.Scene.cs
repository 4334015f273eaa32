using System.Numerics;

namespace Vellicor.Game;

public static partial class Util
{
    public static string GetPrefabPath(eGamePrefabType kind, string name) => TemplateAttribute.PathOf(kind, name);

    public static bool IsExistPrefab(string path) => World.Current.Rooms.Template(path) is not null;

    /// <summary>A new object from its template. A missing template gives a visible stand-in and a line in the log.</summary>
    public static SceneObject CreateGameObject(eGamePrefabType kind, string name) => CreateGameObject(GetPrefabPath(kind, name));

    internal static SceneObject CreateGameObject(string path)
    {
        if (World.Current.Rooms.Template(path) is { } build)
        {
            SceneObject made = build();
            made.SetActive(true);
            return made;
        }
        Log.Error($"Error CreateGameObject, path:{path}, name:{path[(path.LastIndexOf('/') + 1)..]}");
        return StandIn(path);
    }

    public static FadeInOut GetFade() => CreateGameObject(eGamePrefabType.UI, "FadeInOut").Need<FadeInOut>();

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

    /// <summary>Gives a whole tree its layer mark.</summary>
    public static void SetLayer(SceneObject root, eLayerType layer, bool force)
    {
        bool isProtected = (eLayerType)root.Layer is eLayerType.GuildUI or eLayerType.GuildUIUnit or eLayerType.GuildNameUI;
        if (!force && (isProtected || root.Name is "Exclude" or "AssetInfo"))
            return;
        root.Layer = (int)layer;
        foreach (SceneObject child in root.Children)
            SetLayer(child, layer, force);
    }

    public static Color ToColor(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public static void CopyToClipboard(string text) => World.Current.Service<IClipboard>().Text = text;

    static SceneObject StandIn(string path)
    {
        var made = new SceneObject(path);
        Label label = made.Add<Label>();
        label.Style = new TextStyle(15f, Color.Hex("FF7A66"));
        label.Text = path;
        return made;
    }
}
