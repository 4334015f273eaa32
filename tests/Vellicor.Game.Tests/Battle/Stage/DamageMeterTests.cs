namespace Vellicor.Game.Tests.Battle;

/// <summary>The damage meter.</summary>
public class DamageMeterTests
{
    static DPSManager Meter => DPSManager.Instance;
    static long TotalDamage => Meter.GetTotal(eMeter.Stage).totalDamage;
    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static IEnumerable<DPSRow> Rows => DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>();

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
        using Field field = OpenMeter();
        List<Hero> party = Party;
        party[1].reinforceLevel = 5;
        CountDamage(party);
        Assert.Equal([(party[1], "750 (75.0%)"), (party[0], "250 (25.0%)"), (party[2], "0 (0%)")], ReadRows());
        AssertRowShows(index: 0, party[1], "1", $"{party[1].GetHeroName()} +5", "750 (100%)");
        AssertRowShows(index: 1, party[0], "2", party[0].GetHeroName(), "250 (100%)");
        Assert.Equal(party.Count, Rows.Select(row => row.Object.Y).Distinct().Count());

        Meter.AddDamage(eGameType.Stage, party[2], eDamageType.PhysicsDamage, 1500);
        field.Play.Step(1.1f);
        Assert.Equal((party[2], "1.5a (60.0%)"), ReadRows().First());
        Assert.False(Meter.ShouldUpdateRows(eMeter.Stage));    // Otherwise the five minutes until the meter starts again would stand still.
    }

    [Fact]
    public void A_touch_on_a_row_selects_its_hero()
    {
        using Field field = OpenMeter();
        List<Hero> party = Party;
        CountDamage(party);
        Touch(field, Rows.ElementAt(2).Object);
        Assert.Equal([party[2]], FindSelectedHeroes());
        Meter.AddDamage(eGameType.Stage, party[2], eDamageType.PhysicsDamage, 1500);
        field.Play.Step(1.1f);
        Assert.Equal([party[2]], FindSelectedHeroes());    // The hero has moved up to the first row.

        static IEnumerable<Hero?> FindSelectedHeroes() =>
            Rows.Where(row => row.Object.GetRequiredComponent<KitButton>().IsChosen).Select(row => row.GetHero());
    }

    [Fact]
    public void The_player_clears_the_meter_and_switches_it_off()
    {
        using Field field = OpenMeter(wasSwitchedOff: true);
        TouchButton("play");
        CountDamage(Party);
        Assert.Equal(1000, TotalDamage);
        TouchButton("refresh");
        Assert.All(ReadRows(), row => Assert.Equal("0 (0%)", row.Damage));
        TouchButton("pause");
        Assert.Equal("DPS 보기가 비활성화되었습니다.", ShownMessage);
        Captions.FindIconButton(DPSUI.Instance.Object, "play");    // The button now switches the meter on.
        CountDamage(Party);
        Assert.Equal(0, TotalDamage);
        TouchButton("close");
        Assert.False(DPSUI.Instance.IsShown());

        void TouchButton(string icon) => Touch(field, Captions.FindIconButton(DPSUI.Instance.Object, icon).Object);
    }

    [Fact]
    public void The_meter_shows_the_present_party_and_the_last_second_of_a_battle()
    {
        using Field field = OpenMeter();
        List<Hero> party = Party;
        CountDamage(party);
        party[0].allPosition = eUnitPosition.None;
        DPSUI.Instance.Init();
        Assert.Equal([(party[1], "0 (0%)"), (party[2], "0 (0%)")], ReadRows());

        CountDamage(party);
        Meter.AddDamage(eGameType.Stage, party[2], eDamageType.PhysicsDamage, 250);
        field.Game.StopBattle();
        field.Play.Step(1.1f);
        Assert.Equal([(party[1], "750 (75.0%)"), (party[2], "250 (25.0%)")], ReadRows());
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

    /// <summary>Opens the meter in the hero tab. Three heroes stand on the field, and nobody fights.</summary>
    /// <param name="wasSwitchedOff">Whether the player has switched the meter off before the game was last closed.</param>
    static Field OpenMeter(bool wasSwitchedOff = false)
    {
        var field = new Field();
        Meter.IsOn = !wasSwitchedOff;
        Meter.Object.Destroy();    // as if the game was closed
        UIManager.Instance.Init();
        field.Game.InitBG();
        Field.SetParty(level: 1, count: 3);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);
        foreach (Unit unit in field.Units.GetUnitList())
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        OpenTab(eMainMenu.Hero);
        DPSUI.Instance.Init();
        HeroUI.Instance.ShowMenu(eHeroMenu.DPS, tabIndex: 0);
        field.Play.Step(0.1f);
        return field;
    }

    /// <summary>Counts 250 for the first hero and 750 for the second one, and shows them at once.</summary>
    static void CountDamage(List<Hero> party)
    {
        Meter.AddDamage(eGameType.Stage, party[0], eDamageType.PhysicsDamage, 250);
        Meter.AddDamage(eGameType.Stage, party[1], eDamageType.MagicDamage, 750);
        DPSUI.Instance.ShowTab((int)eMeter.Stage);
    }

    static IEnumerable<(Hero Hero, string Damage)> ReadRows() => Rows.Select(row =>
        (row.GetHero()!, row.Object.GetComponentsInChildren<Label>().Single(label => label.Text.StartsWith("총 데미지")).Text.Split(": ")[1]));

    static void AssertRowShows(int index, Hero hero, params string[] texts)
    {
        SceneObject row = Rows.ElementAt(index).Object;
        Assert.Empty(texts.Except(row.GetComponentsInChildren<Label>().Select(label => label.Text)));
        Assert.Contains(row.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == hero.GetPortrait());
    }

    static void Touch(Field field, SceneObject target)
    {
        field.Play.World.PressOn(target);
        field.Play.World.Pointer.Release();
        field.Play.Step(1f);    // A second touch at once would count as a double click.
    }
}
