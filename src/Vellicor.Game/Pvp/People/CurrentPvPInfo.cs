namespace Vellicor.Game;

/// <summary>A player's standing in one kind of match: badge, rating and place. A touch on the badge names the grade.</summary>
public sealed class CurrentPvPInfo : Component
{
    public const float Height = 110f;

    const float BadgeSize = 48f;

    Sprite badge = null!;    // bound by Build
    Label rating = null!, ranking = null!;
    eRankGrade grade;

    public Label Title { get; private set; } = null!;

    /// <param name="title">Translated already.</param>
    public void Init(eRankGrade grade, string title, int rating, int ranking, bool toNumberFormat)
    {
        this.grade = grade;
        badge.SpriteName = Util.GetRankIcon(grade);
        Title.Text = title;
        this.rating.Text = toNumberFormat ? rating.ToNumberFormat() : rating.ToString();
        this.ranking.Text = ranking is <= 0 or CommonDefinition.NOT_RANKED ? "-" : Phrase.Rank(ranking);
    }

    public static CurrentPvPInfo Build(SceneObject parent, Rect box)
    {
        Panel panel = Kit.Panel(parent, "standing", box with { Height = Height });
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "row");
        CurrentPvPInfo made = panel.Object.AddComponent<CurrentPvPInfo>();
        float textLeft = BadgeSize + 8f, textWidth = box.Width - textLeft - 4f;
        made.Title = Kit.Label(panel.Object, new Rect(8f, 4f, box.Width - 16f, 36f), "", Theme.Hint with { Size = 17f }, TextAlign.Centre);
        made.badge = Kit.Icon(panel.Object, new Rect(4f, 48f, BadgeSize, BadgeSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        made.badge.AddTooltip(() => Util.GetRankName(made.grade));
        made.rating = Kit.Label(panel.Object, new Rect(textLeft, 46f, textWidth, 26f), "", Theme.Value);
        made.ranking = Kit.Label(panel.Object, new Rect(textLeft, 72f, textWidth, 26f), "", Theme.Value with { Color = Theme.Gold });
        return made;
    }
}
