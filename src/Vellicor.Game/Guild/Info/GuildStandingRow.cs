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
        const float badgeSize = 84f, textX = 116f, ratingWidth = 150f;
        float middle = box.Height / 2f, textWidth = box.Width - textX - ratingWidth - 24f;
        Panel panel = Kit.Panel(parent, "standing", box);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, box.Height), "row");
        GuildStandingRow row = panel.Object.AddComponent<GuildStandingRow>();
        row.badge = Kit.Icon(panel.Object, new Rect(16f, middle - badgeSize / 2f, badgeSize, badgeSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        row.badge.AddTooltip(() => Util.GetRankName(row.grade));
        Kit.Label(panel.Object, new Rect(textX, middle - 34f, textWidth, 32f), Util.GetGuildBattleName(type), Theme.RowTitle with { Size = 23f });
        row.place = Kit.Label(panel.Object, new Rect(textX, middle + 2f, textWidth, 28f), "", Theme.Hint);
        row.rating = Kit.Label(panel.Object, new Rect(box.Width - ratingWidth - 20f, middle - 20f, ratingWidth, 40f),
            "", Theme.Amount with { Size = 26f }, TextAlign.Right);
        return row;
    }
}
