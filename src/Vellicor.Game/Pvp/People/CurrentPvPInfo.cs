namespace Vellicor.Game;

/// <summary>A player's grade, rating and rank in one kind of match. A click on the badge of the grade shows its name.</summary>
public sealed class CurrentPvPInfo : Component
{
    public const float Height = 110f;

    const float BadgeSize = 48f;

    Sprite badge = null!;    // assigned by Build
    Label rating = null!;
    Label ranking = null!;

    eRankGrade grade;

    public Label Title { get; private set; } = null!;

    /// <param name="title">The name of the kind of match in the player's language.</param>
    /// <param name="toNumberFormat">Whether the rating is shown with separators between the thousands.</param>
    public void Init(eRankGrade grade, string title, int rating, int ranking, bool toNumberFormat)
    {
        this.grade = grade;
        badge.SpriteName = Util.GetRankIcon(grade);
        Title.Text = title;
        this.rating.Text = toNumberFormat ? rating.ToNumberFormat() : rating.ToString();
        bool hasRank = ranking is > 0 and not CommonDefinition.NOT_RANKED;
        this.ranking.Text = hasRank ? Phrase.Rank(ranking) : "-";
    }

    public static CurrentPvPInfo Build(SceneObject parent, Rect box)
    {
        const float textLeft = BadgeSize + 8f, lineHeight = 26f;
        var titleBox = new Rect(8f, 4f, box.Width - 16f, 36f);
        var badgeBox = new Rect(4f, 48f, BadgeSize, BadgeSize);
        var ratingBox = new Rect(textLeft, 46f, box.Width - textLeft - 4f, lineHeight);
        Rect rankingBox = ratingBox with { Y = ratingBox.Bottom };

        Panel panel = Kit.Panel(parent, "standing", box with { Height = Height });
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "row");
        CurrentPvPInfo info = panel.Object.AddComponent<CurrentPvPInfo>();
        info.Title = Kit.Label(panel.Object, titleBox, "", Theme.Hint with { Size = 17f }, TextAlign.Centre);
        info.badge = Kit.Icon(panel.Object, badgeBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        info.badge.AddTooltip(() => Util.GetRankName(info.grade));
        info.rating = Kit.Label(panel.Object, ratingBox, "", Theme.Value);
        info.ranking = Kit.Label(panel.Object, rankingBox, "", Theme.Value with { Color = Theme.Gold });
        return info;
    }
}
