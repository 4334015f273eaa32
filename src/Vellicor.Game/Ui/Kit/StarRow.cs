using System.Numerics;

namespace Vellicor.Game;

/// <summary>A hero's grade: five places, as many stars as it has.</summary>
public sealed class StarRow : Component
{
    public const float Size = 21f, Pitch = 20f;

    readonly Sprite[] stars = new Sprite[UserCharacterInfo.GetMaxHeroGrade()];

    public void Show(int grade)
    {
        for (int i = 0; i < stars.Length; i++)
            stars[i].SpriteName = i < grade ? "star" : "star missing";
    }

    internal static StarRow Build(SceneObject parent, Vector2 place, float scale)
    {
        SceneObject root = Kit.Container(parent, "stars", new Rect(place.X, place.Y, 0f, 0f));
        StarRow row = root.AddComponent<StarRow>();
        for (int i = 0; i < row.stars.Length; i++)
            row.stars[i] = Kit.NineSlice(root, new Rect(i * Pitch * scale, 0f, Size * scale, Size * scale), "star missing");
        return row;
    }
}

public static partial class Kit
{
    public static StarRow Stars(SceneObject parent, float x, float y, float scale = 1f) => StarRow.Build(parent, new Vector2(x, y), scale);
}
