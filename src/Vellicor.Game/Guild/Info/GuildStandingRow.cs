namespace Vellicor.Game;

/// <summary>A row with the guild's badge, rank and rating in one kind of guild battle. A tooltip names the badge's grade.</summary>
public sealed class GuildStandingRow : Component
{
    Sprite badge = null!;    // assigned by Build
    Label rankLabel = null!, ratingLabel = null!;
    eRankGrade grade;

    /// <param name="rank">The rank from 1. It is 0 or <see cref="CommonDefinition.NOT_RANKED"/> for a guild that has none.</param>
    public void Show(eRankGrade grade, int rating, int rank)
    {
        this.grade = grade;
        badge.SpriteName = Util.GetRankIcon(grade);
        ratingLabel.Text = rating.ToNumberFormat();

        bool isRanked = rank is > 0 and not CommonDefinition.NOT_RANKED;
        rankLabel.Text = Phrase.NameAndValue(Locale.Text("현재 길드 순위"), isRanked ? Phrase.Rank(rank) : "-");
    }

    public static GuildStandingRow Build(SceneObject parent, Rect box, eGuildBattleType type)
    {
        ListRow row = Kit.Row(parent, box);
        GuildStandingRow standing = row.Object.AddComponent<GuildStandingRow>();
        standing.badge = row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), name: "");
        standing.badge.AddTooltip(() => Util.GetRankName(standing.grade));
        row.AddTitle(Util.GetGuildBattleName(type));
        standing.rankLabel = row.AddLine();
        standing.ratingLabel = row.AddValue();
        standing.ratingLabel.Style = Theme.Amount with { Size = 26f };
        return standing;
    }
}
