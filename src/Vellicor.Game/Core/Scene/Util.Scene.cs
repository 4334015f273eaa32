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

    public static void DestroyChild(SceneObject parent)
    {
        foreach (SceneObject child in parent.Children)
            child.Destroy();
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
