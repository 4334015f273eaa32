namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>
    /// Seconds from the opening of a window until the arrow for the current mission is sent to its button there. By then, the opening animation has stopped moving
    /// the buttons.
    /// </summary>
    internal const float MissionArrowDelay = 0.5f;

    public static bool HasTemplate(string path) => World.Current.Registry.FindTemplate(path) is not null;

    /// <summary>Builds a new object from its template. If the template is missing, returns a visible placeholder and logs an error.</summary>
    public static SceneObject CreateGameObject(eGamePrefabType kind, string name) => CreateGameObject(TemplateAttribute.GetPath(kind, name));

    internal static SceneObject CreateGameObject(string path)
    {
        Func<SceneObject>? build = World.Current.Registry.FindTemplate(path);
        if (build is not null)
        {
            SceneObject built = build();
            built.SetActive(true);
            return built;
        }

        Log.Error($"Error CreateGameObject, path:{path}, name:{path[(path.LastIndexOf('/') + 1)..]}");
        return CreatePlaceholder(path);
    }

    public static FadeInOut CreateFade() => CreateGameObject(eGamePrefabType.UI, "FadeInOut").GetRequiredComponent<FadeInOut>();

    public static void SetParent(SceneObject moved, SceneObject parent) => moved.SetParent(parent);

    /// <summary>The names of all parents and of the object itself: "Root/Panel/Frame".</summary>
    public static string GetObjectPath(SceneObject sceneObject) =>
        sceneObject.Parent is null ? sceneObject.Name : $"{GetObjectPath(sceneObject.Parent)}/{sceneObject.Name}";

    public static void DestroyChildren(SceneObject parent)
    {
        foreach (SceneObject child in parent.Children)
            child.Destroy();
    }

    public static void SetChildrenActive(SceneObject parent, bool active, bool recursive)
    {
        foreach (SceneObject child in parent.Children)
        {
            child.SetActive(active);
            if (recursive)
                SetChildrenActive(child, active, recursive: true);
        }
    }

    /// <summary>Remembers which layer was set last, whichever object got it.</summary>
    sealed class LatestLayer
    {
        public eLayerType layer = eLayerType.UI;
    }

    /// <summary>
    /// Sets the layer of an object and everything below it. If force is false, objects on a layer of the guild window keep theirs, and so does everything below
    /// objects with the name "Exclude" or "AssetInfo".
    /// </summary>
    public static void SetLayer(SceneObject root, eLayerType layer, bool force)
    {
        bool isExcluded = root.Name is "Exclude" or "AssetInfo";
        bool keepsLayer = isExcluded || IsOnGuildLayer(root);
        if (keepsLayer && !force)
            return;
        SetLayerEvenOfExcludedChildren(root, layer, includesGuild: force);
        foreach (SceneObject child in root.Children)
            SetLayer(child, layer, force);
    }

    /// <summary>
    /// Sets the layer of an object and everything below it, even below objects with the name "AssetInfo". Objects on a layer of the guild window keep
    /// theirs, and so does everything below objects with the name "Exclude".
    /// </summary>
    public static void SetLayerIncludingAssetInfo(SceneObject root, eLayerType layer)
    {
        bool isExcluded = root.Name == "Exclude";
        if (isExcluded || IsOnGuildLayer(root))
            return;
        SetLayerEvenOfExcludedChildren(root, layer, includesGuild: false);
        foreach (SceneObject child in root.Children)
            SetLayerIncludingAssetInfo(child, layer);
    }

    /// <summary>Puts an object and everything below it on the same layer as the object whose layer was set last.</summary>
    public static void SetToCurrentLayer(SceneObject root) => SetLayer(root, World.Current.GetSharedState<LatestLayer>().layer, force: true);

    /// <summary>
    /// Sets the layer of an object and its direct children. Children with the name "Exclude" or "AssetInfo", which <see cref="SetLayer"/> can leave out, are
    /// changed, too.
    /// </summary>
    /// <param name="includesGuild">Whether children on a layer of the guild window are changed as well.</param>
    static void SetLayerEvenOfExcludedChildren(SceneObject root, eLayerType layer, bool includesGuild)
    {
        World.Current.GetSharedState<LatestLayer>().layer = layer;
        root.Layer = (int)layer;
        foreach (SceneObject child in root.Children)
            if (includesGuild || !IsOnGuildLayer(child))
                child.Layer = (int)layer;
    }

    static bool IsOnGuildLayer(SceneObject sceneObject) => (eLayerType)sceneObject.Layer is eLayerType.GuildUI or eLayerType.GuildUIUnit or eLayerType.GuildNameUI;

    public static Color ToColor(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public static void CopyToClipboard(string text) => World.Current.GetService<IClipboard>().Text = text;

    static SceneObject CreatePlaceholder(string path)
    {
        var placeholder = new SceneObject(path);
        Label label = placeholder.AddComponent<Label>();
        label.Style = new TextStyle(15f, Color.FromHex("FF7A66"));
        label.Text = path;
        return placeholder;
    }
}
