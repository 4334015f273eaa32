namespace Vellicor.Game;

/// <summary>The party's rows, and the one chosen hero whom battle picture, damage meter and skill buttons share.</summary>
public sealed partial class HeroUI
{
    readonly List<HeroItem> heroList = [];

    /// <summary>After the formation has changed.</summary>
    public void UpdateHeroList()
    {
        dpsUI.Init();
        heroList.Clear();
        list.Clear();
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
            heroList.Add(HeroItem.Build(list.Content, hero));
        ResetView();
        if (heroList.Count > 0)
            SetSelect(heroList[0], justSelect: false);
        ShowQuestArrow();
    }

    /// <param name="justSelect">False also opens the hero's information when it is chosen already and the list is not shown.</param>
    public void SetSelect(HeroItem item, bool justSelect)
    {
        if (!IsBattleWithOtherPlayers && item.IsSelected())
        {
            if (justSelect || IsShow())
                return;
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
            ShowHeroInfo(item.hero);
            return;
        }
        ResetSelectHero();
        item.SetSelect(true);
        skillUI.SetHero(item.hero);
    }

    /// <param name="setSelect">False only marks the hero in the damage meter.</param>
    public void SetSelect(UserCharacterInfo hero, bool justSelect, bool setSelect)
    {
        if (IsBattleWithOtherPlayers && hero.userNo != DataManager.GetUserNo())
            return;
        HeroItem? row = heroList.Find(item => item.hero == hero);
        if (row is null && UnitManager.Instance.GetHero(hero) is null)
            return;
        if (row is not null && setSelect)
            SetSelect(row, justSelect);
        else if (setSelect)
            skillUI.SetHero(hero);    // on an island, where others fight
        dpsUI.SetSelect(hero);
    }

    public void SetSelectFirstHero()
    {
        if (heroList.Count == 0)
            return;
        SetSelect(heroList[0], justSelect: false);
        dpsUI.SetSelect(heroList[0].hero);
    }

    public UserCharacterInfo? GetSelectedHero() => GetSelectHeroItem()?.hero;
    public HeroItem? GetSelectHeroItem() => heroList.Find(item => item.IsSelected());

    /// <summary>Who isn't in the party is found from the chosen hero's screen.</summary>
    HeroItem? GetItemToPromote()
    {
        if (GetSelectHeroItem() is not { } chosen)
            return null;
        UserCharacterInfo next = Heroes.GetHeroToPromote(chosen.hero);
        return heroList.Find(item => item.hero == next) ?? chosen;
    }

    public void ResetSelectHero()
    {
        foreach (HeroItem item in heroList)
            item.SetSelect(false);
    }

    public void UpdateAll()
    {
        foreach (HeroItem item in heroList)
            item.UpdateInfo();
    }

    /// <summary>The artifact that raises the highest level has changed.</summary>
    public void UpdateHeroBook() => UpdateAll();

    public void ResetView()
    {
        list.Reposition();
        list.Scroll.ResetView();
    }

    /// <summary>Heroes of other players stand there too. Only the player's own can be chosen.</summary>
    static bool IsBattleWithOtherPlayers => GameManager.Instance.Kind.Has(eBattleTrait.Members);
}
