/*
 * Builds a list row for one guild member, with hero, name, stars and a check icon. The setters
 * need the parts that Build stores, so create items only through Build.
 */
namespace Vellicor.Game;

/// <summary>A member who can be placed, with the hero that fights.</summary>
sealed class GuildBattleHeroItem : Component
{
    public const float Height = PositionItem.Size + 10f;

    KitButton row = null!;    // bound by Build
    SceneObject activeFrame = null!;

    public GuildBattleHeroInfo Member { get; private set; } = null!;
    public bool IsSelected { set => row.IsChosen = value; }

    /// <summary>The member stands in the formation.</summary>
    public bool IsInFormation { set => activeFrame.SetActive(value); }

    public static GuildBattleHeroItem Build(SceneObject list, float width, GuildBattleHeroInfo member, Action<GuildBattleHeroInfo> touched)
    {
        const float left = PositionItem.Size + 16f, tick = 26f;
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", () => touched(member));
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        GuildBattleHeroItem item = row.Object.AddComponent<GuildBattleHeroItem>();
        (item.row, item.Member) = (row, member);
        // The hero cell takes its own touch callback, so it passes on the same member as the row
        // around it.
        PositionItem.Build(row.Content, 5f, 4f, () => touched(member)).SetHero(member.hero);
        Label name = Kit.Label(row.Content, new Rect(left, 10f, width - left - 8f, 30f), member.nickname, Theme.RowTitle with { Size = 19f });
        // Nicknames are shown literally, even if they contain markup characters.
        name.HasMarkup = false;
        Kit.Stars(row.Content, left, 50f).Show(member.hero.GetGrade());
        // Build doesn't set the icon's visibility, so the caller must assign IsInFormation. In a
        // row 400 wide, the icon starts at 364.
        item.activeFrame = Kit.Icon(row.Content, new Rect(width - tick - 10f, 47f, tick, tick), "check").Object;
        return item;
    }
}
