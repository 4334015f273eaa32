namespace Vellicor.Game;

/// <summary>A row of a formation window with a member, whom the player can put into the formation, and the hero that fights for the member.</summary>
sealed class GuildBattleMemberRow : Component
{
    public const float Height = PositionCell.Size + 10f;

    KitButton button = null!;    // assigned by Build

    /// <summary>The tick that is shown while the member is in the formation.</summary>
    SceneObject formationTick = null!;

    public GuildBattleMember Member { get; private set; } = null!;
    public bool IsSelected { set => button.IsChosen = value; }
    public bool IsInFormation { set => formationTick.SetActive(value); }

    public static GuildBattleMemberRow Build(SceneObject list, float width, GuildBattleMember member, Action<GuildBattleMember> onTouched)
    {
        const float cellX = 5f, cellY = 4f;
        const float textX = PositionCell.Size + 16f, nameY = 10f, nameHeight = 30f, nameMargin = 8f, starsY = 50f;
        const float tickY = 47f, tickSize = 26f, tickMargin = 10f;

        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", () => onTouched(member));
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        GuildBattleMemberRow memberRow = row.Object.AddComponent<GuildBattleMemberRow>();
        memberRow.button = row;
        memberRow.Member = member;

        PositionCell.Build(row.Face, cellX, cellY, () => onTouched(member)).SetHero(member.hero);
        var nameBox = new Rect(textX, nameY, width - textX - nameMargin, nameHeight);
        Label name = Kit.Label(row.Face, nameBox, member.nickname, Theme.RowTitle with { Size = 19f });
        name.HasMarkup = false;    // players choose their names
        Kit.Stars(row.Face, textX, starsY).Show(member.hero.GetGrade());
        Sprite formationTick = Kit.Icon(row.Face, new Rect(width - tickSize - tickMargin, tickY, tickSize, tickSize), "check");
        memberRow.formationTick = formationTick.Object;
        return memberRow;
    }
}
