/*
 * Drives the damage meter from both ends: damage goes into DPSManager, and the outcome is read
 * back from its totals or from the visible texts of the rows in DPSUI. A test first gets a Field
 * from StartFight, OpenMeter or StartGame and disposes it at its end. After OpenMeter, nobody on
 * the field fights, so the numbers come from the test alone, while StartFight lets a real battle
 * produce them. The static properties ask the singletons anew at each use, so they follow the
 * running game rather than hold a state of their own.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>The damage meter.</summary>
public class DamageMeterTests
{
    /// <summary>A message to the player.</summary>
    const string MeterIsOff = "DPS 보기가 비활성화되었습니다.";

    /// <summary>
    /// Looked up at each use, because OpenMeter destroys the meter's object in the middle of its
    /// setup.
    /// </summary>
    static DPSManager Meter => DPSManager.Instance;
    static long TotalDamage => Meter.GetTotal(eMeter.Stage).totalDamage;
    /// <summary>
    /// The party is queried at each use. FirstHero, SecondHero and ThirdHero therefore need a party
    /// of three, and may mean somebody else once a hero has left.
    /// </summary>
    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
    static Hero FirstHero => Party[0];
    static Hero SecondHero => Party[1];
    static Hero ThirdHero => Party[2];

    /// <summary>The rows of the meter from top to bottom.</summary>
    static IEnumerable<DPSRow> Rows => DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().OrderBy(row => row.Object.Y);

    /// <summary>
    /// Evaluated lazily, so a test that wants to compare two moments has to copy the first result.
    /// </summary>
    static IEnumerable<Hero?> SelectedHeroes => Rows.Where(row => row.Object.GetRequiredComponent<KitButton>().IsChosen).Select(row => row.GetHero());

    /// <summary>The damage on the stage ladder is counted from zero again every five minutes, but the player should have had the chance to read it.</summary>
    [Theory]
    [InlineData("pause")]
    [InlineData("meter off")]
    [InlineData("power saving")]
    public void The_meter_doesnt_start_at_zero_again_while_nobody_can_read_it(string reason)
    {
        using Field field = StartFight();

        SetReadable(reason, isReadable: false);
        // 400 seconds are longer than the five minutes between two restarts, so a clock that ran
        // on unread would show itself here.
        bool hasRestartedUnread = HasRestartedWithin(field, seconds: 400);
        SetReadable(reason, isReadable: true);
        bool hasRestartedLater = HasRestartedWithin(field, seconds: 600);    // The time between two stages doesn't count.

        Assert.False(hasRestartedUnread);
        Assert.True(hasRestartedLater);
        // The meter has to go on counting after the restart, and not merely drop.
        field.Play.StepUntil(() => TotalDamage > 0, seconds: 10f);
    }

    [Fact]
    public void The_strongest_hero_comes_first_with_his_share_of_the_damage()
    {
        using Field field = OpenMeter();

        CountDamage((FirstHero, 250), (SecondHero, 750));

        // The total is 1000, so 750 is 75.0%. The third hero did nothing and still has a row,
        // whose zero share is written without a decimal.
        Assert.Equal([(SecondHero, "750 (75.0%)"), (FirstHero, "250 (25.0%)"), (ThirdHero, "0 (0%)")], ReadRows());
    }

    [Fact]
    public void The_rows_are_numbered_from_top_to_bottom()
    {
        using Field field = OpenMeter();

        CountDamage((FirstHero, 250), (SecondHero, 750));

        // Relies on the number being the first visible text of a row.
        Assert.Equal(["1", "2", "3"], Rows.Select(row => row.Object.GetVisibleTexts().First()));
    }

    [Fact]
    public void A_hero_who_does_more_damage_than_the_others_moves_up_to_the_first_row()
    {
        using Field field = OpenMeter();
        CountDamage((FirstHero, 250), (SecondHero, 750));

        Meter.AddDamage(eGameType.Stage, ThirdHero, eDamageType.PhysicsDamage, 1500);
        // AddDamage alone doesn't redraw the rows as CountDamage does, so the meter gets a little
        // more than a second to refresh by itself.
        field.Play.Step(seconds: 1.1f);

        var (hero, damage) = ReadRows().First();
        Assert.Equal(ThirdHero, hero);
        // 1500 of 250 + 750 + 1500 = 2500 is 60.0%.
        Assert.Equal("1.5a (60.0%)", damage);    // The player reads "a" as thousand.
    }

    [Fact]
    public void A_row_shows_the_heros_portrait_and_how_often_he_was_enhanced()
    {
        using Field field = OpenMeter();
        FirstHero.reinforceLevel = 5;

        Meter.AddDamage(eGameType.Stage, FirstHero, eDamageType.PhysicsDamage, 300);
        field.Play.Step(seconds: 1.1f);

        SceneObject row = Rows.First().Object;
        Assert.Contains($"{FirstHero.GetHeroName()} +5", row.GetVisibleTexts());
        Assert.True(row.ShowsSprite(FirstHero.GetPortrait()));
    }

    [Fact]
    public void A_row_shows_the_heros_share_of_all_damage_by_weapons_and_of_all_damage_by_magic()
    {
        using Field field = OpenMeter();

        Meter.AddDamage(eGameType.Stage, FirstHero, eDamageType.PhysicsDamage, 300);
        Meter.AddDamage(eGameType.Stage, FirstHero, eDamageType.MagicDamage, 100);
        Meter.AddDamage(eGameType.Stage, SecondHero, eDamageType.MagicDamage, 100);
        field.Play.Step(seconds: 1.1f);

        // With 400 against 100, the first hero is sure to be in the top row.
        SceneObject rowOfFirstHero = Rows.First().Object;
        // Each kind of damage has its own total: he did 300 of 300 by weapons, but only 100 of 200
        // by magic.
        Assert.Contains("300 (100%)", rowOfFirstHero.GetVisibleTexts());
        Assert.Contains("100 (50.0%)", rowOfFirstHero.GetVisibleTexts());
    }

    [Fact]
    public void A_hero_who_is_selected_by_a_touch_on_his_row_stays_so_when_he_moves_up()
    {
        using Field field = OpenMeter();
        CountDamage((FirstHero, 250), (SecondHero, 750));

        // The third hero has no damage yet and stands at the bottom, so the 1500 below move his
        // row past both others.
        Touch(Rows.Single(row => row.GetHero() == ThirdHero));
        // Copied now, because the query would otherwise run only in the assertion, after the row
        // has moved.
        Hero?[] selectedByTouch = [.. SelectedHeroes];
        Meter.AddDamage(eGameType.Stage, ThirdHero, eDamageType.PhysicsDamage, 1500);
        field.Play.Step(seconds: 1.1f);

        Assert.Equal([ThirdHero], selectedByTouch);
        Assert.Equal([ThirdHero], SelectedHeroes);
    }

    [Fact]
    public void The_player_can_set_all_numbers_to_zero()
    {
        using Field field = OpenMeter();
        CountDamage((FirstHero, 250), (SecondHero, 750));

        DPSUI.Instance.Touch("refresh");

        Assert.All(ReadRows(), row => Assert.Equal("0 (0%)", row.Damage));
    }

    [Fact]
    public void The_player_can_switch_the_meter_off_and_on_again()
    {
        using Field field = OpenMeter();

        DPSUI.Instance.Touch("pause");
        string message = ShownMessage;
        CountDamage((FirstHero, 250));
        long damageWhileOff = TotalDamage;
        DPSUI.Instance.Touch("play");
        CountDamage((FirstHero, 250));

        Assert.Equal(MeterIsOff, message);
        Assert.Equal(0, damageWhileOff);
        // 250 and not 500: what was done while the meter was off isn't added later.
        Assert.Equal(250, TotalDamage);
    }

    [Fact]
    public void A_meter_that_was_switched_off_in_the_last_game_can_be_switched_on()
    {
        using Field field = OpenMeter(wasSwitchedOff: true);

        // OpenMeter has set IsOn to false before the UI was built, so this button has to work
        // without a touch on "pause" before it.
        DPSUI.Instance.Touch("play");
        CountDamage((FirstHero, 250));

        Assert.Equal(250, TotalDamage);
    }

    [Fact]
    public void The_close_button_leads_back_to_the_heroes()
    {
        using Field field = OpenMeter();

        DPSUI.Instance.Touch("close");

        Assert.False(DPSUI.Instance.IsShown());
        Assert.True(HeroUI.Instance.Object.IsActive);
    }

    [Fact]
    public void A_hero_who_leaves_the_party_leaves_the_meter()
    {
        using Field field = OpenMeter();
        // Kept in a variable, because FirstHero is looked up in the party that he is about to
        // leave.
        Hero formerHero = FirstHero;

        formerHero.allPosition = eUnitPosition.None;
        // Builds the rows again from the changed party, which leaves two of the three.
        DPSUI.Instance.Init();

        Assert.Equal(2, Rows.Count());
        Assert.DoesNotContain(formerHero, Rows.Select(row => row.GetHero()));
    }

    [Fact]
    public void The_damage_of_the_last_second_is_still_shown_after_the_end_of_a_battle()
    {
        using Field field = OpenMeter();
        CountDamage((FirstHero, 250));

        // No time passes between this hit and the end of the battle, so only a refresh after the
        // end can bring the row from 250 to 350.
        Meter.AddDamage(eGameType.Stage, FirstHero, eDamageType.PhysicsDamage, 100);
        field.Game.StopBattle();
        field.Play.Step(seconds: 1.1f);

        var (hero, damage) = ReadRows().First();
        Assert.Equal(FirstHero, hero);
        Assert.Equal("350 (100%)", damage);
    }

    /// <summary>In a battle of guilds, the meter counts the heroes of all members, and not only the player's own.</summary>
    [Fact]
    public void In_a_battle_of_guilds_the_meter_has_forgotten_the_heroes_of_the_last_one()
    {
        using Field field = StartGame(eGameType.GuildHeadHeroBattle);
        StartGuildBattle(field, otherMember: 2);
        HitEnemy(field, attacker: field.Units.GetAllyList()[1]);

        StartGuildBattle(field, otherMember: 3);
        HitEnemy(field, attacker: field.Units.GetAllyList()[1]);

        // Compared as sets, since the order of the ranking doesn't matter here.
        HashSet<Hero?> heroesOfThisBattle = [.. field.Units.GetAllyList().Select(unit => unit.hero)];
        HashSet<Hero?> heroesOnMeter = [.. Meter.GetRanking(eMeter.Guild).Select(row => row.Key)];
        Assert.Equal(heroesOfThisBattle, heroesOnMeter);
        // One hit and not two: the damage of the first battle is gone along with its heroes.
        Assert.Equal(DamageOfHit, Meter.GetTotal(eMeter.Guild).totalDamage);
    }

    /// <summary>Starts a battle on the stage ladder, and waits for the first damage.</summary>
    static Field StartFight()
    {
        var field = new Field(stage: 100);
        Field.SetParty(level: 900);
        UIManager.Instance.Init();
        field.Game.InitBG();
        field.Game.StartStage(createAllUnit: true);
        // HasRestartedWithin recognizes a restart by a falling total, and a total of zero couldn't
        // fall.
        field.Play.StepUntil(() => TotalDamage > 0, seconds: 10f);
        return field;
    }

    /// <summary>
    /// Any reason other than "pause" and "meter off" ends in the power saving branches, so a new
    /// kind of reason needs a branch of its own.
    /// </summary>
    static void SetReadable(string reason, bool isReadable)
    {
        if (reason == "pause")
            UIManager.Instance.SetPause(!isReadable);
        else if (reason == "meter off")
            Meter.IsOn = isReadable;
        else if (isReadable)
            PowerSavingManager.Instance.StopPowerSaving();
        else
            PowerSavingManager.Instance.StartPowerSaving();
    }

    /// <summary>Plays until the meter has started at zero again, or the seconds are over.</summary>
    static bool HasRestartedWithin(Field field, int seconds)
    {
        for (int second = 0; second < seconds; second++)
        {
            long damageBefore = TotalDamage;
            field.Play.Step(1f);
            // Damage only adds up, so a smaller total than a second ago, such as 300 after 5000,
            // means that counting has begun again.
            if (TotalDamage < damageBefore)
                return true;
        }
        return false;
    }

    /// <summary>Starts a battle in which the player and another member of his guild have a hero each.</summary>
    static void StartGuildBattle(Field field, int otherMember)
    {
        // Removes the units of the battle before, or the count of two allies at the end wouldn't
        // hold.
        field.Units.DestroyAll();
        field.Game.SetModeScene("", "guild_pvp01", eBGTheme.None);
        UserData[] members = [DataManager.Instance.userData, new UserData { userSaveData = { no = otherMember } }];
        field.Units.CreateOneHeroOfEachPlayer([.. members], eUnitTeam.Ally);
        // Comes after the heroes have been created and before the first hit, so that the meter
        // knows the allies of this battle when damage arrives.
        DPSUI.Instance.UpdateGuildAllyList();
        Assert.Equal(2, field.Units.GetAllyList().Count);
    }

    static Field StartGame(eGameType battle)
    {
        var field = new Field(battle);
        UIManager.Instance.Init();
        field.Game.InitBG();
        return field;
    }

    const long DamageOfHit = 100;

    /// <summary>Lets a hero hit a new enemy once. The hit is neither evaded nor critical.</summary>
    static void HitEnemy(Field field, Unit attacker)
    {
        // The numbers have to be queued before the hit that draws them. They keep the damage at
        // exactly DamageOfHit, which the test expects as the total.
        field.Random.QueueValues(0.9f, 0.9f, 0.9f);
        field.CreateMonster(eUnitTeam.Enemy).ReceiveHitOrHeal(attacker, eDamageType.PhysicsDamage, DamageOfHit);
    }

    /// <summary>Opens the meter in the hero tab. Three heroes stand on the field, and nobody fights.</summary>
    /// <param name="wasSwitchedOff">Whether the player has switched the meter off before the game was last closed.</param>
    static Field OpenMeter(bool wasSwitchedOff = false)
    {
        var field = new Field();
        // Set before the meter's object is destroyed, so that the new UI starts with the player's
        // earlier choice.
        Meter.IsOn = !wasSwitchedOff;
        Meter.Object.Destroy();    // as if the game was closed
        UIManager.Instance.Init();
        field.Game.InitBG();
        Field.SetParty(level: 1, count: 3);
        field.Units.CreateHeroes(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);
        // Stuns the heroes and the monster alike. A single blow of their own would spoil the exact
        // sums and percentages that the tests expect.
        foreach (Unit unit in field.Units.GetUnitList())
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        OpenTab(eMainMenu.Hero);
        // Follows the creation of the party, whose heroes fill the rows.
        DPSUI.Instance.Init();
        HeroUI.Instance.ShowMenu(eHeroMenu.DPS, tabIndex: 0);
        field.Play.Step(0.1f);
        return field;
    }

    /// <summary>Counts the damage that heroes do with weapons, and shows it at once.</summary>
    static void CountDamage(params (Hero Hero, long Damage)[] hits)
    {
        foreach (var (hero, damage) in hits)
            Meter.AddDamage(eGameType.Stage, hero, eDamageType.PhysicsDamage, damage);
        // Redraws once after all hits, without letting any time pass in the game.
        DPSUI.Instance.ShowTab((int)eMeter.Stage);
    }

    /// <summary>The heroes on the meter from top to bottom, each with all of his damage.</summary>
    static IEnumerable<(Hero Hero, string Damage)> ReadRows()
    {
        // Sorting by height gives a clear order only if no two rows share the same Y.
        Assert.Distinct(Rows.Select(row => row.Object.Y));
        // Exactly one text of a row may start with the label of the total. The part behind ": " is
        // returned, such as "750 (75.0%)".
        return Rows.Select(row => (row.GetHero()!, row.Object.GetVisibleTexts().Single(text => text.StartsWith("총 데미지")).Split(": ")[1]));
    }
}
