namespace Vellicor.Game;

/// <summary>The job of a hero as a small icon. A touch names it.</summary>
static class JobBadge
{
    const float Size = 24f;

    /// <returns>The icon, whose name follows from the job.</returns>
    public static Sprite Build(SceneObject parent, float x, float y, Func<UserCharacterInfo> hero)
    {
        SceneObject badge = Kit.NineSlice(parent, new Rect(x, y, Size, Size), "socket").Object;
        Sprite icon = Kit.Icon(badge, new Rect(2f, 2f, Size - 4f, Size - 4f), Util.GetAtlas(eAtlasType.UIIcon), "");
        icon.AddTooltip(() => hero().GetJobName());
        return icon;
    }
}
