namespace Vellicor.Game;

/// <summary>Shows the island team, and joins the season with it.</summary>
public sealed class IslandBattleFormation : Component, iShow, iWWWResult
{
    const int Places = 9;
    const float IconSize = 76f, Pitch = 128f;

    SceneObject positionContainer = null!;    // bound by Build
    Label info2 = null!;
    KitButton applyButton = null!;
    float width;

    [Window(eMessageBoxType.IslandBattleFormation)]
    static SceneObject Build() => Kit.Window<IslandBattleFormation>("참가 영웅 결정", (window, body) =>
    {
        body.TranslatedLabel("자원섬 정렴전에 참여할 영웅입니다.\r\n영웅 편성은 영웅 메뉴->팀 편성 메뉴->자원섬 영웅 편성 메뉴를 통해 수정할 수 있습니다.\r\n이번 시즌 자원섬 점령전 참가 영웅을 결정하면 시즌 도중 바꾸거나 스킬 레벨등 영웅의 장비 착용을 변경할 수 없으며, 참가하는 영웅의 실버 레벨은 초기화 됩니다.\r\n그리고 참여가 결정된 영웅들은 시즌이 종료되기전에 스테이지, 던전, PvP등에서 사용할 수 없습니다.");
        Rect box = body.TakeHeight(3f * Pitch + 12f);
        Kit.NineSlice(body.Object, box, "well");
        window.positionContainer = Kit.Container(body.Object, "heroes", box);
        window.width = box.Width;
        window.info2 = Kit.TranslatedLabel(body.Object, box, "자원섬 정렴전에 배치된 영웅이 없습니다.", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        body.Button("영웅 편성 메뉴 바로가기", window.OnClick_GoToFormationMenu);
        body.MainButton("이번 시즌 참가 영웅 결정", window.OnClick_Apply, button => window.applyButton = button);
    }, WindowSize.Medium);

    public void Show()
    {
        List<UserCharacterInfo> heroes = DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.Island);
        Util.DestroyChild(positionContainer);
        for (int place = 0; place < Places && heroes.Count > 0; place++)
            AddPlace(place, heroes.Find(hero => (int)hero.islandPosition - 1 == place));
        info2.Object.SetActive(heroes.Count == 0);
        applyButton.IsEnabled = heroes.Count > 0;
    }

    public void OnClick_GoToFormationMenu()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
    }

    public void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        IslandParticipation.RequestChange(this, joins: true);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => IslandParticipation.HandleAnswer(this, result, data);

    /// <summary>Three rows of three places, as the team stands in battle: the front on the right.</summary>
    void AddPlace(int place, UserCharacterInfo? hero)
    {
        float x = width / 2f + (1 - place / 3) * 180f, y = 10f + place % 3 * Pitch;
        if (hero is null)
        {
            Kit.NineSlice(positionContainer, new Rect(x - IconSize / 2f, y, IconSize, IconSize), "cell empty");
            return;
        }
        Kit.Hero(positionContainer, x - IconSize / 2f, y, IconSize).Init(hero);
        Kit.Icon(positionContainer, new Rect(x + IconSize / 2f - 22f, y + IconSize - 22f, 28f, 28f),
            Util.GetAtlas(eAtlasType.UIIcon), Util.GetJobIcon(hero.GetJob()));
        if (hero.reinforceLevel > 0)
            Kit.Label(positionContainer, new Rect(x - IconSize / 2f + 6f, y + 2f, IconSize, 24f), $"+{hero.reinforceLevel}", Theme.Amount);
        Kit.Label(positionContainer, new Rect(x - 86f, y + IconSize + 4f, 172f, 26f), hero.GetHeroName(), Theme.IconCaption, TextAlign.Centre);
    }
}
