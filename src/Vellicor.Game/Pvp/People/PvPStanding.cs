namespace Vellicor.Game;

/// <summary>A player's grade, rating and rank in one kind of match. A click on the badge of the grade shows its name.</summary>
public sealed class PvPStanding : Component
{
    public const float Height = 110f;

    const float BadgeSize = 40f;

    Sprite badge = null!;    // assigned by Build
    Label ratingLabel = null!;
    Label rankLabel = null!;

    eRankGrade grade;

    public Label TitleLabel { get; private set; } = null!;

    /// <param name="title">The name of the kind of match in the player's language.</param>
    /// <param name="hasThousandsSeparators">Whether the rating is shown with separators between the thousands.</param>
    public void Show(eRankGrade grade, string title, int rating, int ranking, bool hasThousandsSeparators)
    {
        this.grade = grade;
        badge.SpriteName = Util.GetRankIcon(grade);
        TitleLabel.Text = title;
        ratingLabel.Text = hasThousandsSeparators ? rating.ToNumberFormat() : rating.ToString();
        bool hasRank = ranking is > 0 and not CommonDefinition.NOT_RANKED;
        rankLabel.Text = hasRank ? Phrase.Rank(ranking) : "-";
    }

    public static PvPStanding Build(SceneObject parent, Rect box)
    {
        const float textLeft = BadgeSize + 5f, textMargin = 9f, lineHeight = 26f;
        var titleBox = new Rect(8f, 4f, box.Width - 16f, 36f);
        var badgeBox = new Rect(3f, 52f, BadgeSize, BadgeSize);
        var ratingBox = new Rect(textLeft, 46f, box.Width - textLeft - textMargin, lineHeight);
        Rect rankingBox = ratingBox with { Y = ratingBox.Bottom };

        Panel panel = Kit.Panel(parent, "standing", box with { Height = Height });
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "row");
        PvPStanding standing = panel.Object.AddComponent<PvPStanding>();
        standing.TitleLabel = Kit.Label(panel.Object, titleBox, "", Theme.Hint with { Size = 17f }, TextAlign.Centre);
        standing.badge = Kit.Icon(panel.Object, badgeBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        standing.badge.AddTooltip(() => Util.GetRankName(standing.grade));
        standing.ratingLabel = Kit.Label(panel.Object, ratingBox, "", Theme.Value);
        standing.rankLabel = Kit.Label(panel.Object, rankingBox, "", Theme.Value with { Color = Theme.Gold });
        return standing;
    }
}
