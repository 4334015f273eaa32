namespace Vellicor.Game;

/// <summary>How the guild stands in one kind of battle: badge, place and rating. A touch on the badge names the grade.</summary>
public sealed class GuildStandingRow : Component
{
    Sprite badge = null!;    // bound by Build
    Label place = null!, rating = null!;
    eRankGrade grade;

    /// <param name="ranking">0 or <see cref="CommonDefinition.NOT_RANKED"/> for a guild that takes no part, and as long as nothing is known.</param>
    public void Show(eRankGrade grade, int rating, int ranking)
    {
        this.grade = grade;
        badge.SpriteName = Util.GetRankIcon(grade);
        this.rating.Text = rating.ToNumberFormat();
        string standing = ranking is <= 0 or CommonDefinition.NOT_RANKED ? "-" : Phrase.Rank(ranking);
        place.Text = Phrase.NameAndValue(Locale.Text("현재 길드 순위"), standing);
    }

    public static GuildStandingRow Build(SceneObject parent, Rect box, eGuildBattleType type)
    {
        ListRow row = Kit.Row(parent, box);
        GuildStandingRow standing = row.Object.AddComponent<GuildStandingRow>();
        standing.badge = row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), name: "");
        standing.badge.AddTooltip(() => Util.GetRankName(standing.grade));
        row.AddTitle(Util.GetGuildBattleName(type));
        standing.place = row.AddLine();
        standing.rating = row.AddValue();
        standing.rating.Style = Theme.Amount with { Size = 26f };
        return standing;
    }
}
