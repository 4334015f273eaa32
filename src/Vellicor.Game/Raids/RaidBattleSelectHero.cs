namespace Vellicor.Game;

/// <summary>Who goes into the raid. The choice is kept for the next one.</summary>
public sealed class RaidBattleSelectHero : Component, iMessageBox, iShow
{
    public const int RAID_BATTLE_MAXIMUM_HERO_COUNT = 28;

    const float ListHeight = 720f;

    readonly List<RaidBattleSelectHeroItem> heroList = [];
    Label info = null!;    // bound by Build
    ListPanel list = null!;

    [Window(eMessageBoxType.RaidBattleSelectHero)]
    static SceneObject Build() => Kit.Window<RaidBattleSelectHero>("레이드 출전 영웅 설정", (window, body) =>
    {
        window.info = Kit.Label(body.Object, body.TakeHeight(32f), "", Theme.Body, TextAlign.Centre);
        window.list = body.List(ListHeight, RaidBattleSelectHeroItem.Pitch);
        body.MainButton("전투 시작", window.OnClick_StartBattle);
    }, WindowSize.Tall);

    int SelectedCount => heroList.Count(row => row.IsSelected);

    public void Show()
    {
        heroList.Clear();
        list.Clear();
        HashSet<eUnitID> chosen = ReadChoice();
        IEnumerable<UserCharacterInfo> heroes = DataManager.Instance.userData.userCharacterData.GetAllPurchasedCharacterList(sort: true)
            .OrderByDescending(hero => chosen.Contains(hero.unitID))
            .ThenBy(hero => hero.GetPositionValue(Formation.InUse))
            .ThenByDescending(hero => hero.GetGrade())
            .ThenByDescending(hero => hero.GetTotalBattlePower(eUserInfoType.Normal))
            .ThenByDescending(hero => hero.reinforceLevel)
            .ThenByDescending(hero => hero.level);
        foreach (UserCharacterInfo hero in heroes)
        {
            bool isChosen = chosen.Count > 0 ? chosen.Contains(hero.unitID) : hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None;
            heroList.Add(RaidBattleSelectHeroItem.Build(list.Content, hero, isChosen, OnTicked));
        }
        list.Reposition();
        UpdateInfo();
    }

    /// <summary>At least one hero goes, and no more than there are places. A tick that can't hold is taken back.</summary>
    void OnTicked(RaidBattleSelectHeroItem row)
    {
        SoundManager.PlayButtonClick();
        if (SelectedCount is > 0 and <= RAID_BATTLE_MAXIMUM_HERO_COUNT)
        {
            UpdateInfo();
            return;
        }
        row.IsSelected = !row.IsSelected;
        if (row.IsSelected)
            Toast.Show("영웅을 한 명 이상 선택하세요.");
        else
            Toast.Show("최대 {0}명까지 선택할 수 있습니다.", RAID_BATTLE_MAXIMUM_HERO_COUNT);
    }

    void OnClick_StartBattle()
    {
        SoundManager.PlayButtonClick();
        List<UserCharacterInfo> chosen = [.. heroList.Where(row => row.IsSelected).Select(row => row.Hero)];
        if (chosen.Count == 0)
        {
            Toast.Show("영웅을 한 명 이상 선택하세요.");
            return;
        }
        Raid.Instance.SetHeroList(chosen);
        StoredRecord.Write(UserCharacterInfo.GetSelectedRaidHeroKey(), chosen.Select(hero => hero.unitID).ToArray());
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    void UpdateInfo() =>
        info.Text = Phrase.WithNote(Locale.Text("최대 {0}명까지 선택할 수 있습니다.", RAID_BATTLE_MAXIMUM_HERO_COUNT), $"{SelectedCount}/{RAID_BATTLE_MAXIMUM_HERO_COUNT}");

    static HashSet<eUnitID> ReadChoice() =>
        [.. DataManager.Instance.userData.userCharacterData.GetAllPurchasedCharacterList(sort: false)
            .Where(hero => hero.IsSelectedRaidHero()).Select(hero => hero.unitID)];
}
