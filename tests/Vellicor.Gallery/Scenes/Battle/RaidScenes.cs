namespace Vellicor.Gallery;

/// <summary>The raid, from its tab to the arena.</summary>
static class RaidScenes
{
    static List<UserCharacterInfo> Heroes => DataManager.Instance.userData.userCharacterData.GetCharacterList();

    [Scene("battle menu, raid")]
    static void Tab(SceneObject canvas)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f);
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
    }

    [Scene("window heroes of the raid")]
    static void Choice(SceneObject canvas)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f, heroes: 6);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.RaidBattleSelectHero);
    }

    [Scene("battle in a raid, begun")]
    static void Begun(SceneObject canvas) => Enter(heroes: 9, seconds: 2.2f);

    [Scene("battle in a raid, a message")]
    static void Message(SceneObject canvas)
    {
        const float shown = 0.5f;
        Enter(heroes: 9, seconds: 6f);
        Toast.Show(eToastMessage.NeedToConnect);
        Fight.Run(shown);
    }

    [Scene("battle in a raid")]
    static void Fighting(SceneObject canvas) => Enter(heroes: 28, seconds: 8f);

    [Scene("battle in a raid, won")]
    static void Won(SceneObject canvas)
    {
        const float shown = 0.8f;
        Enter(heroes: 28, seconds: 4f);
        GameManager.Instance.FinishRaid(eBattleResult.Win);
        Fight.Run(shown);
    }

    static void Enter(int heroes, float seconds)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f, heroes: 9);
        foreach (UserCharacterInfo hero in Heroes.Take(heroes))
            (hero.purchased, hero.level) = (true, 3000);
        (Raid.Instance.dungeon, Raid.Instance.level) = (DataManager.Instance.userData.dungeonData.GetRaidList()[0], 5);
        Raid.Instance.SetHeroList([.. Heroes.Take(heroes)]);
        Raid.Instance.DoStartRaid();
        Fight.Run(seconds);
    }
}
