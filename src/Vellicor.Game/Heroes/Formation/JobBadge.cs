namespace Vellicor.Game;

/// <summary>A small icon that shows a hero's job. A touch shows the job's name.</summary>
static class JobBadge
{
    const float Size = 24f;
    const float IconInset = 2f;

    /// <param name="getHero">The hero whose job the tooltip names. Asked when the tooltip opens, because a row can show another hero by then.</param>
    /// <returns>The icon without a picture. The caller sets its <see cref="Sprite.SpriteName"/> whenever it shows a hero.</returns>
    public static Sprite Build(SceneObject parent, float x, float y, Func<Hero> getHero)
    {
        SceneObject badge = Kit.NineSlice(parent, new Rect(x, y, Size, Size), "socket").Object;
        var iconBox = new Rect(IconInset, IconInset, Size - 2f * IconInset, Size - 2f * IconInset);
        Sprite icon = Kit.Icon(badge, iconBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        icon.AddTooltip(() => getHero().GetJobName());
        return icon;
    }
}
