namespace Vellicor.Game;

/// <summary>A hero's grade as stars: as many as the hero has, and pale ones up to the highest grade.</summary>
public sealed class StarRow : Component
{
    const float StarSize = 21f;

    /// <summary>Distance from the left edge of a star to the left edge of the next one.</summary>
    public const float Pitch = 20f;

    /// <summary>The width of a row in its usual size.</summary>
    public static float Width => (Hero.GetMaxHeroGrade() - 1) * Pitch + StarSize;

    readonly Sprite[] stars = new Sprite[Hero.GetMaxHeroGrade()];

    public void Show(int grade)
    {
        for (int i = 0; i < stars.Length; i++)
            stars[i].SpriteName = i < grade ? "star" : "star missing";
    }

    internal static StarRow Build(SceneObject parent, float x, float y, float scale)
    {
        SceneObject root = Kit.Container(parent, "stars", new Rect(x, y, 0f, 0f));
        StarRow row = root.AddComponent<StarRow>();
        for (int i = 0; i < row.stars.Length; i++)
        {
            var starBox = new Rect(i * Pitch * scale, 0f, StarSize * scale, StarSize * scale);
            row.stars[i] = Kit.NineSlice(root, starBox, "star missing");
        }
        return row;
    }
}

public static partial class Kit
{
    /// <param name="scale">Size of the stars as a ratio of their usual size.</param>
    public static StarRow Stars(SceneObject parent, float x, float y, float scale = 1f) => StarRow.Build(parent, x, y, scale);
}
