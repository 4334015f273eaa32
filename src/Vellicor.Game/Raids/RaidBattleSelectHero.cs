/*
 * Lets the player pick between one and MaxHeroes heroes and hands them to Raid. Show rebuilds a
 * row for each purchased hero and preselects some; each later touch goes through
 * OnSelectionChanged, which keeps or reverts it. The switches in the rows hold the selection, so
 * there is no second list to keep in step. The start button passes the chosen heroes on, stores
 * their IDs and closes the window with Confirm.
 */
namespace Vellicor.Game;

/// <summary>The window in which the player chooses the heroes for a raid. The choice is stored for the next raid.</summary>
public sealed class RaidBattleSelectHero : Component, iWindowListener, iShow
{
    public const int MaxHeroes = 28;

    const float LimitHeight = 32f, ListHeight = 720f;

    readonly List<RaidHeroRow> rows = [];

    // Assigned by Build.
    Label limitLabel = null!;
    ListPanel list = null!;

    [Window(eWindowType.RaidBattleSelectHero)]
    static SceneObject Build() => Kit.Window<RaidBattleSelectHero>("레이드 출전 영웅 설정", (window, body) =>
    {
        window.limitLabel = Kit.Label(body.Object, body.ReserveBox(LimitHeight), "", Theme.Body, TextAlign.Centre);
        window.list = body.List(ListHeight, RaidHeroRow.Pitch);
        body.MainButton("전투 시작", window.OnClick_StartBattle);
    }, WindowSize.Tall);

    /// <summary>
    /// Counted anew from the switches at each read, so the value changes as soon as a row is
    /// switched.
    /// </summary>
    int SelectedCount => rows.Count(row => row.IsSelected);

    /// <summary>Lists all heroes, with those from the last raid first. Before the first raid, the heroes of the formation are selected.</summary>
    public void Show()
    {
        rows.Clear();
        list.Clear();
        HashSet<eUnitID> heroesOfLastRaid = ReadHeroesOfLastRaid();
        // True sorts before false, hence the descending order for heroes of the last raid. The
        // sort is stable, so the order of the incoming list decides only complete ties.
        IEnumerable<Hero> heroes = DataManager.Instance.userData.heroData.GetAllPurchasedHeroList(sort: true)
            .OrderByDescending(hero => heroesOfLastRaid.Contains(hero.unitID))
            .ThenBy(hero => hero.GetSortRank(Formation.InUse))
            .ThenByDescending(hero => hero.GetGrade())
            .ThenByDescending(hero => hero.GetTotalBattlePower(eUserInfoType.Normal))
            .ThenByDescending(hero => hero.reinforceLevel)
            .ThenByDescending(hero => hero.level);
        foreach (Hero hero in heroes)
        {
            bool isInFormation = hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None;
            // The formation counts only while no hero of a last raid is found. Otherwise a hero in
            // the formation who wasn't in that raid starts unselected.
            bool isSelected = heroesOfLastRaid.Count > 0 ? heroesOfLastRaid.Contains(hero.unitID) : isInFormation;
            rows.Add(RaidHeroRow.Build(list.Content, hero, isSelected, OnSelectionChanged));
        }
        list.Reposition();
        UpdateLimitLabel();
    }

    /// <summary>Called when the player has selected or deselected a hero. Reverts the change if too many heroes or none are selected now.</summary>
    void OnSelectionChanged(RaidHeroRow row)
    {
        SoundManager.PlayButtonClick();
        // The row has already switched when this runs: a 29th hero gives a count of 29 and is
        // refused.
        if (SelectedCount is > 0 and <= MaxHeroes)
        {
            UpdateLimitLabel();
            return;
        }

        // Read before the revert, which would raise the count from 0 to 1 and lead to the wrong
        // message.
        bool isNobodySelected = SelectedCount == 0;
        row.IsSelected = !row.IsSelected;
        if (isNobodySelected)
            Toast.Show("영웅을 한 명 이상 선택하세요.");
        else
            Toast.Show("최대 {0}명까지 선택할 수 있습니다.", MaxHeroes);
    }

    void OnClick_StartBattle()
    {
        SoundManager.PlayButtonClick();
        List<Hero> selectedHeroes = [.. rows.Where(row => row.IsSelected).Select(row => row.Hero)];
        // Can happen although the last hero can't be deselected: without a last raid and with an
        // empty formation, Show selects nobody.
        if (selectedHeroes.Count == 0)
        {
            Toast.Show("영웅을 한 명 이상 선택하세요.");
            return;
        }
        Raid.Instance.SetHeroList(selectedHeroes);
        StoredRecord.Write(Hero.GetSelectedRaidHeroKey(), selectedHeroes.Select(hero => hero.unitID).ToArray());
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    void UpdateLimitLabel()
    {
        string limit = Locale.Text("최대 {0}명까지 선택할 수 있습니다.", MaxHeroes);
        limitLabel.Text = Phrase.WithNote(limit, $"{SelectedCount}/{MaxHeroes}");
    }

    static HashSet<eUnitID> ReadHeroesOfLastRaid() =>
        [.. DataManager.Instance.userData.heroData.GetAllPurchasedHeroList(sort: false)
            .Where(hero => hero.IsSelectedRaidHero()).Select(hero => hero.unitID)];
}
