/*
 * Builds a window with a grid of the heroes set up for the islands, the team's battle power and
 * two buttons. Build creates the fixed parts once and keeps those that change in fields, and Show
 * then fills them from the player's current data. One button leads to the menu where the team is
 * edited. The other asks IslandParticipation to let the player join, and OnResult passes the
 * server's answer back there.
 */
namespace Vellicor.Game;

/// <summary>The window that shows the heroes of the island team, and lets the player join the islands' season with them.</summary>
public sealed class IslandBattleFormation : Component, iShow, iWWWResult
{
    const int ColumnCount = 3, RowCount = 3;

    /// <summary>
    /// A portrait of 76, a gap of 4 and a name of 26 take 106 of the 128 units in a row. A change
    /// to one of these sizes must still fit RowPitch.
    /// </summary>
    const float IconSize = 76f, ColumnPitch = 180f, RowPitch = 128f;

    /// <summary>The height of the text below the heroes, which has up to two lines.</summary>
    const float PowerHeight = 52f;

    SceneObject teamContainer = null!;    // assigned by Build
    Label noHeroesLabel = null!, powerLabel = null!;
    KitButton applyButton = null!;
    /// <summary>
    /// Width of the hero area, kept by Build because BuildTeam centres the columns in it.
    /// </summary>
    float teamWidth;

    static UserData user => DataManager.Instance.userData;

    [Window(eWindowType.IslandBattleFormation)]
    static SceneObject Build() => Kit.Window<IslandBattleFormation>("참가 영웅 결정", (window, body) =>
    {
        body.TranslatedLabel("자원섬 점령전에 참여할 영웅입니다.\r\n영웅 편성은 영웅 메뉴->팀 편성 메뉴->자원섬 영웅 편성 메뉴를 통해 수정할 수 있습니다.\r\n이번 시즌 자원섬 점령전 참가 영웅을 결정하면 시즌 도중 바꾸거나 스킬 레벨 및 영웅의 장비 착용을 변경할 수 없으며, 참가하는 영웅의 실버 레벨은 초기화됩니다.\r\n그리고 참여가 결정된 영웅들은 시즌이 종료되기 전에 스테이지, 던전, PvP 등에서 사용할 수 없습니다.");
        body.TranslatedLabel(TipTexts.RaidsAreOpenText);
        // The box is 3 * 128 + 52 = 436 units high: three rows of heroes, then the strip for the
        // power text.
        Rect area = body.ReserveBox(RowCount * RowPitch + PowerHeight);
        Kit.NineSlice(body.Object, area, "well");
        window.teamContainer = Kit.Container(body.Object, "heroes", area);
        window.teamWidth = area.Width;
        // Lies over the same area as the heroes, so Show makes it visible only when the team is
        // empty. It belongs to the body and not to teamContainer, whose children are destroyed on
        // each Show.
        window.noHeroesLabel = Kit.TranslatedLabel(body.Object, area, "자원섬 점령전에 배치된 영웅이 없습니다.", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        const float powerMargin = 8f;
        var powerArea = new Rect(area.X + powerMargin, area.Bottom - PowerHeight, area.Width - 2f * powerMargin, PowerHeight);
        window.powerLabel = Kit.Label(body.Object, powerArea, "", Theme.Value, TextAlign.Centre, TextFit.Wrap);
        body.Button("영웅 편성 메뉴 바로가기", window.OnClick_GoToFormationMenu);
        window.applyButton = body.MainButton("이번 시즌 참가 영웅 결정", window.OnClick_Apply);
        window.applyButton.MarkWhile(() => user.islandData.ShouldJoinSeason);
    }, WindowSize.Medium);

    public void Show()
    {
        List<Hero> heroes = user.heroData.GetAllocatedHeroList(Formation.Island);
        bool hasHeroes = heroes.Count > 0;
        // Portraits and empty cells from an earlier Show must go first, or the new ones would be
        // drawn over them.
        Util.DestroyChildren(teamContainer);
        if (hasHeroes)
            BuildTeam(heroes);
        noHeroesLabel.Object.SetActive(!hasHeroes);
        // An empty team can't join the season.
        applyButton.IsEnabled = hasHeroes;
        powerLabel.Object.SetActive(hasHeroes);
        ShowPower();
    }

    public void OnClick_GoToFormationMenu()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.CloseAll();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
    }

    public void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        IslandParticipation.RequestChange(this, joins: true);
    }

    /// <summary>
    /// The request type isn't checked, because joining is the only request this window starts.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => IslandParticipation.HandleAnswer(this, result, data);

    /// <summary>Shows the battle power of the team. If the monsters of all islands are stronger, the text says so and names their power too.</summary>
    void ShowPower()
    {
        long teamPower = user.GetTotalBattlePower(eUserInfoType.Island, Formation.Island);
        // The list is ordered by level and always filled, so index 0 is the level 1 island, whose
        // guards have the lowest power. A team with exactly that power doesn't count as too weak.
        long powerOfWeakestGuards = user.islandData.islandList[0].GuardPower;
        bool isTooWeak = teamPower < powerOfWeakestGuards;
        powerLabel.Style = isTooWeak ? Theme.Value with { Color = Theme.ShortageColor } : Theme.Value;
        powerLabel.Text = isTooWeak
            ? Locale.Text("수호 몬스터보다 약한 팀입니다({0}/{1}). 다른 유저의 섬을 노려보세요.", teamPower.ToAbbFormat(), powerOfWeakestGuards.ToAbbFormat())
            : Phrase.NameAndValue(Locale.Text("팀 전투력"), teamPower.ToAbbFormat());
    }

    /// <summary>Shows the heroes as they stand in a battle, with the front column on the right.</summary>
    void BuildTeam(List<Hero> heroes)
    {
        const int middleColumn = ColumnCount / 2;
        const float topMargin = 10f;
        for (int columnFromRight = 0; columnFromRight < ColumnCount; columnFromRight++)
        {
            // Column 0 is the front and lies one pitch right of the centre: teamWidth / 2 + (1 -
            // 0) * 180. Column 1 is in the centre, and column 2 lies 180 to the left.
            float middleX = teamWidth / 2f + (middleColumn - columnFromRight) * ColumnPitch;
            for (int row = 0; row < RowCount; row++)
            {
                float y = topMargin + row * RowPitch;
                eUnitPosition position = GetPosition(columnFromRight, row);
                // A position that no hero holds gives null and is drawn as an empty cell, so the
                // grid always has nine places.
                Hero? hero = heroes.Find(candidate => candidate.islandPosition == position);
                if (hero is null)
                    Kit.NineSlice(teamContainer, new Rect(middleX - IconSize / 2f, y, IconSize, IconSize), "cell empty");
                else
                    BuildHero(hero, middleX, y);
            }
        }
    }

    /// <summary>Gets a position in the team. They are numbered column by column, and begin with 1, because 0 means that a hero isn't in the team.</summary>
    static eUnitPosition GetPosition(int columnFromRight, int row)
    {
        // The front column gets 1 to 3, the middle 4 to 6 and the back 7 to 9. For example, column
        // 1 and row 2 give 1 + 1 * 3 + 2 = 6. The result must match the values stored in
        // islandPosition.
        const int firstPosition = 1;
        return (eUnitPosition)(firstPosition + columnFromRight * RowCount + row);
    }

    /// <summary>Builds a hero's portrait with job, reinforcement and name.</summary>
    void BuildHero(Hero hero, float middleX, float y)
    {
        const float jobSize = 28f, jobInset = 22f;
        const float reinforceInsetX = 6f, reinforceInsetY = 2f, reinforceHeight = 24f;
        const float nameWidth = 172f, nameHeight = 26f, gapAboveName = 4f;
        float left = middleX - IconSize / 2f;
        float right = middleX + IconSize / 2f;
        Kit.Hero(teamContainer, left, y, IconSize).Init(hero);

        // The icon starts 22 units inside the portrait's lower right corner and is 28 wide, so it
        // sticks out by 6.
        var jobArea = new Rect(right - jobInset, y + IconSize - jobInset, jobSize, jobSize);
        Kit.Icon(teamContainer, jobArea, Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob()));
        var reinforceArea = new Rect(left + reinforceInsetX, y + reinforceInsetY, IconSize, reinforceHeight);
        if (hero.reinforceLevel > 0)
            Kit.Label(teamContainer, reinforceArea, $"+{hero.reinforceLevel}", Theme.Amount);

        // The name may be wider than the portrait, but at 172 it stays within the column pitch of
        // 180, so neighbouring names don't touch.
        var nameArea = new Rect(middleX - nameWidth / 2f, y + IconSize + gapAboveName, nameWidth, nameHeight);
        Kit.Label(teamContainer, nameArea, hero.GetHeroName(), Theme.IconCaption, TextAlign.Centre);
    }
}
