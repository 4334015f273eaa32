using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Tests that the player gets exactly what the windows have shown, and that no window offers what can't be had.</summary>
public sealed class PromiseTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_quest_pays_the_shown_silver_with_the_bonus_of_an_artifact()
    {
        QuestInfo quest = Player.questData.questList[3];
        quest.Open();
        long silverWithoutBonus = Gain(Silver, quest.CollectSilver);
        AddBonuses();

        OpenTab(eMainMenu.Quest);
        Wait(seconds: 0.5f);
        IEnumerable<string> shownTexts = [.. play.World.Root.GetVisibleTexts()];
        long silver = Gain(Silver, quest.CollectSilver);

        Assert.InRange(silver, silverWithoutBonus + 1, 2 * silverWithoutBonus);
        Assert.Contains(silver.ToNumberFormat(), shownTexts);
    }

    [Fact]
    public void A_rebirth_pays_the_shown_points_with_the_bonus_of_the_guild()
    {
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        int pointsWithoutBonus = Player.GetBaseRebirthPoints();
        AddBonuses();

        OpenWindow(eWindowType.RebirthConfirm);
        Wait(seconds: 0.5f);
        IEnumerable<string> shownTexts = [.. Window.GetVisibleTexts()];
        long points = Gain(RebirthPoint, Window.GetRequiredComponent<RebirthConfirm>().OnClick_Rebirth);

        Assert.InRange(points, pointsWithoutBonus + 1, 2 * pointsWithoutBonus);
        Assert.Contains(points.ToNumberFormat(), shownTexts);
    }

    /// <summary>The package pays on the day of the purchase and on 29 further days. It ends during the day after that, which pays nothing.</summary>
    [Theory]
    //          days since the purchase  pays again
    [InlineData(28,                      true)]
    [InlineData(29,                      false)]
    [InlineData(30,                      false)]
    public void The_daily_package_announces_the_next_payment_only_if_there_is_one(int days, bool paysAgain)
    {
        Player.userSaveData.dailyJewelPackageFinishTime = Util.GetAddDayTime(30);

        SkipTime(days);

        Assert.Equal(paysAgain, Player.storeData.FindOffer(eStoreItemID.DailyJewelPackage)!.PaysAgainAtMidnight);
    }

    /// <summary>Beside the artifact itself, the row has a cell for the material that a level costs.</summary>
    [Theory]
    //          levels left  caption           cells
    [InlineData(1,           Captions.LevelUp, 2)]
    [InlineData(0,           Captions.Max,     1)]
    public void An_artifact_at_its_highest_level_shows_no_price(int levelsLeft, string caption, int cells)
    {
        UserArtifactInfo artifact = OwnArtifact(eArtifactType.AncientScroll);
        while (artifact.CanLevelUp())
            artifact.IncreaseLevel();
        artifact.level -= levelsLeft;

        OpenTab(eMainMenu.Artifact);
        Wait(seconds: 0.5f);

        ArtifactSlot row = ArtifactUI.Instance.Object.Find<ArtifactSlot>(Locale.Text(caption));
        Assert.Equal(cells, row.Object.GetComponentsInChildren<ItemCell>().Count(cell => cell.Object.IsActive));
    }

    /// <summary>The button explains which enemies around the target are hit too.</summary>
    [Theory]
    //          skill               has a button
    [InlineData(eSkillID.Meteo,     true)]
    [InlineData(eSkillID.Blow,      false)]    // hits one enemy
    [InlineData(eSkillID.Blessing,  false)]    // heals
    public void Only_skills_with_a_damage_radius_have_a_button_that_explains_it(eSkillID id, bool hasButton)
    {
        var skill = new SkillData(Player.heroData.GetHeroList()[0], id, skillIndex: 0);

        OpenSkill(skill);

        Assert.Equal(hasButton, Window.GetVisibleTexts().Contains(Locale.Text(Captions.DamageRadius)));
    }

    /// <summary>One button buys a level, and another one ten.</summary>
    [Theory]
    //          levels left  has a price
    [InlineData(10,          true)]
    [InlineData(0,           false)]
    public void At_the_highest_level_of_a_skill_the_buttons_say_so_and_show_no_price(int levelsLeft, bool hasPrice)
    {
        SkillData skill = Player.heroData.GetHeroList().SelectMany(hero => hero.GetSkillList()).First(skill => skill.limitLevel > 0);
        skill.level = skill.limitLevel - levelsLeft;

        OpenSkill(skill);

        PriceButton[] buttons = Window.GetComponentsInChildren<PriceButton>().ToArray();
        Assert.Equal(2, buttons.Length);
        Assert.All(buttons, button => Assert.Equal(hasPrice, button.Asset == Gold));
        Assert.All(buttons, button => Assert.Equal(hasPrice, !button.KitButton.HasCaption(Captions.Max)));
    }

    /// <summary>Gives the player a guild and an artifact that raise what quests and rebirths pay.</summary>
    static void AddBonuses()
    {
        Player.userGuildData.guildInfo.guildLevel = 6;
        OwnArtifact(eArtifactType.PiggyBank).level = 21;
    }

    static UserArtifactInfo OwnArtifact(eArtifactType type)
    {
        UserArtifactInfo artifact = Player.userArtifactData.GetArtifact(type);
        artifact.purchased = true;
        artifact.allocated = true;
        return artifact;
    }

    static void OpenSkill(SkillData skill)
    {
        const bool canLevelUp = true;
        WindowManager.Instance.Show(caller: null, eWindowType.SkillInfo, skill, canLevelUp);
        Wait(seconds: 0.5f);
    }

    /// <returns>What the player has got more by this.</returns>
    static long Gain(eAssetType asset, Action collect)
    {
        long amountBefore = CountOwned(asset);
        collect();
        return CountOwned(asset) - amountBefore;
    }
}
