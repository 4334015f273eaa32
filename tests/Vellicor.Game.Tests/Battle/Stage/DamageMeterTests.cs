using Vellicor.Testing;

namespace Vellicor.Game.Tests.Battle;

/// <summary>The damage meter.</summary>
public class DamageMeterTests
{
    static DPSManager Meter => DPSManager.Instance;
    static long TotalDamage => Meter.GetTotal(eMeter.Stage).totalDamage;

    /// <summary>The page of the stage ladder starts at zero again after five minutes, but only if the player could have read it meanwhile.</summary>
    [Theory]
    [InlineData("pause")]
    [InlineData("meter off")]
    [InlineData("power saving")]
    public void The_meter_keeps_its_numbers_while_nobody_can_read_them(string reason)
    {
        using var field = new Field(stage: 100);
        Field.SetParty(level: 900);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Game.StartStage(createAllUnit: true);
        field.Play.StepUntil(() => TotalDamage > 0, seconds: 10f);

        SetUnreadable(true);
        long damageBefore = TotalDamage;
        for (int second = 0; second < 400; second++)
        {
            field.Play.Step(1f);
            Assert.InRange(TotalDamage, damageBefore, long.MaxValue);
        }
        SetUnreadable(false);
        // This takes longer than five minutes, because the time between two stages isn't counted.
        field.Play.StepUntil(() => TotalDamage < damageBefore, seconds: 600f);
        field.Play.StepUntil(() => TotalDamage > 0, seconds: 10f);

        void SetUnreadable(bool isUnreadable)
        {
            if (reason == "pause")
                UIManager.Instance.SetPause(isUnreadable);
            else if (reason == "meter off")
                Meter.IsOn = !isUnreadable;
            else if (isUnreadable)
                PowerSavingManager.Instance.StartPowerSaving();
            else
                PowerSavingManager.Instance.StopPowerSaving();
        }
    }

    [Fact]
    public void The_strongest_hero_comes_first_with_its_share_of_the_damage()
    {
        using var field = new Field();
        Meter.IsOn = false;
        Meter.Object.Destroy();    // as if the game was closed
        UIManager.Instance.Init();
        field.Game.InitBG();
        Field.SetParty(level: 1, count: 3);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);
        foreach (Unit unit in field.Units.GetUnitList())
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        DPSUI.Instance.Init();
        HeroUI.Instance.ShowMenu(eHeroMenu.DPS, tabIndex: 0);
        field.Play.Step(0.1f);
        TouchButton("play");
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
        party[1].reinforceLevel = 5;
        CountDamage();
        Assert.Equal([(party[1].unitID, "750 (75.0%)"), (party[0].unitID, "250 (25.0%)"), (party[2].unitID, "0 (0%)")], ReadRows());
        AssertRowShows(index: 0, party[1], "1", $"{party[1].GetHeroName()} +5", "750 (100%)");
        AssertRowShows(index: 1, party[0], "2", party[0].GetHeroName(), "250 (100%)");
        Assert.Equal(party.Count, DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().Select(row => row.Object.Y).Distinct().Count());
        Touch(DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().ElementAt(2).Object);
        AssertIsSelected(party[2]);
        Meter.AddDamage(eGameType.Stage, party[2], eDamageType.PhysicsDamage, 1500);
        field.Play.Step(1.1f);
        Assert.Equal((party[2].unitID, "1.5a (60.0%)"), ReadRows().First());
        Assert.False(Meter.ShouldUpdateRows(eMeter.Stage));    // Otherwise the five minutes until the meter starts again would stand still.
        AssertIsSelected(party[2]);

        TouchButton("refresh");
        Assert.All(ReadRows(), row => Assert.Equal("0 (0%)", row.Damage));
        TouchButton("pause");
        Assert.Equal("DPS 보기가 비활성화 되었습니다.", ShellPlay.ShownToast);
        Captions.FindIconButton(DPSUI.Instance.Object, "play");    // The button now switches the meter on.
        CountDamage();
        Assert.Equal(0, TotalDamage);

        // The party has changed.
        party[0].allPosition = eUnitPosition.None;
        DPSUI.Instance.Init();
        Assert.Equal([party[1].unitID, party[2].unitID], ReadRows().Select(row => row.Hero));

        // The rows also show the damage of the last second before the end of a battle.
        Meter.IsOn = true;
        CountDamage();
        Meter.AddDamage(eGameType.Stage, party[2], eDamageType.PhysicsDamage, 250);
        field.Game.StopBattle();
        field.Play.Step(1.1f);
        Assert.Equal([(party[1].unitID, "750 (75.0%)"), (party[2].unitID, "250 (25.0%)")], ReadRows());
        TouchButton("close");
        Assert.False(DPSUI.Instance.IsShown());

        void CountDamage()
        {
            Meter.AddDamage(eGameType.Stage, party[0], eDamageType.PhysicsDamage, 250);
            Meter.AddDamage(eGameType.Stage, party[1], eDamageType.MagicDamage, 750);
            DPSUI.Instance.ShowTab((int)eMeter.Stage);
        }

        void TouchButton(string icon) => Touch(Captions.FindIconButton(DPSUI.Instance.Object, icon).Object);

        void Touch(SceneObject target)
        {
            field.Play.World.PressOn(target);
            field.Play.World.Pointer.Release();
            field.Play.Step(0.1f);
        }

        static void AssertIsSelected(Hero hero) => Assert.Equal([hero], DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>()
            .Where(row => row.Object.GetRequiredComponent<KitButton>().IsChosen).Select(row => row.GetHero()));

        static void AssertRowShows(int index, Hero hero, params string[] texts)
        {
            SceneObject row = DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().ElementAt(index).Object;
            Assert.Empty(texts.Except(row.GetComponentsInChildren<Label>().Select(label => label.Text)));
            Assert.Contains(row.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == hero.GetPortrait());
        }

        static IEnumerable<(eUnitID Hero, string Damage)> ReadRows() => DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>()
            .Select(row => (row.GetHero()!.unitID, row.Object.GetComponentsInChildren<Label>().Single(label => label.Text.StartsWith("총 데미지")).Text.Split(": ")[1]));
    }

    [Theory]
    [InlineData(eMissionID.HeroLevelUp, true)]
    [InlineData(eMissionID.ArtifactPurchase, false)]
    public void An_arrow_shows_the_way_back_to_a_mission_in_the_hero_tab(eMissionID mission, bool isArrowShown)
    {
        using var play = new ShellPlay();
        MissionProgress.StartMission(mission);
        SelectArrow.Instance.Hide();
        HeroUI.Instance.ShowMenu(eHeroMenu.DPS, tabIndex: 0);
        Assert.Equal(isArrowShown, SelectArrow.Instance.IsShown());
    }

    /// <summary>The heroes of all members are counted, and not only the player's own.</summary>
    [Fact]
    public void Each_battle_of_guilds_shows_only_its_own_heroes()
    {
        using var field = new Field(eGameType.GuildHeadHeroBattle);
        UIManager.Instance.Init();
        field.Game.InitBG();
        for (int otherMember = 2; otherMember <= 3; otherMember++)
        {
            field.Units.DestroyAll();
            field.Game.SetModeScene("", "guild_pvp01", eBGTheme.None);
            UserData[] members = [DataManager.Instance.userData, new UserData { userSaveData = { no = otherMember } }];
            field.Units.CreateOneHeroOfEachPlayer([.. members], eUnitTeam.Ally);
            DPSUI.Instance.UpdateGuildAllyList();
            Assert.Equal(field.Units.GetAllyList().Select(unit => unit.hero), Meter.GetRanking(eMeter.Guild).Select(row => row.Key));

            field.Random.QueueValues(0.9f, 0.9f, 0.9f);    // The hit is neither evaded nor critical.
            field.CreateMonster(eUnitTeam.Enemy).ReceiveHitOrHeal(field.Units.GetAllyList()[1], eDamageType.PhysicsDamage, 100);
            Assert.Equal(100, Meter.GetTotal(eMeter.Guild).totalDamage);
        }
    }
}
