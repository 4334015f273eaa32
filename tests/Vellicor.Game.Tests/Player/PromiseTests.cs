using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Tests that the player gets exactly what the windows have shown, and that no window offers what can't be had.</summary>
public sealed class PromiseTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    /// <summary>Without the bonuses of the guild and the artifact, the fourth quest pays 187 silver.</summary>
    [Fact]
    public void A_quest_pays_the_shown_silver_with_all_bonuses()
    {
        AddBonuses();
        QuestInfo quest = Player.questData.questList[3];
        quest.Open();
        OpenTab(eMainMenu.Quest);
        CheckGain(Silver, 239, quest.CollectSilver);
    }

    /// <summary>Without the bonus of the guild, a rebirth after stage 100 pays 399 points.</summary>
    [Fact]
    public void A_rebirth_pays_the_shown_points_with_all_bonuses()
    {
        AddBonuses();
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        Player.questData.questList[3].Open();
        ShellPlay.Windows.Show(play, eWindowType.RebirthConfirm);
        RebirthConfirm window = Window.GetRequiredComponent<RebirthConfirm>();
        CheckGain(RebirthPoint, 419, window.OnClick_Rebirth);
    }

    static void AddBonuses()
    {
        Player.userGuildData.guildInfo.guildLevel = 6;
        UserArtifactInfo silverArtifact = Player.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.PiggyBank];
        silverArtifact.purchased = true;
        silverArtifact.allocated = true;
        silverArtifact.level = 21;
    }

    /// <summary>Checks that an amount is on the screen, and that the player gets the same amount.</summary>
    void CheckGain(eAssetType asset, long expectedGain, Action collect)
    {
        play.Step(0.5f);
        string shownGain = expectedGain.ToNumberFormat();
        Assert.Contains(shownGain, play.World.Root.GetVisibleTexts());

        long previousAmount = CountOwned(asset);
        collect();
        Assert.Equal(expectedGain, CountOwned(asset) - previousAmount);
    }

    /// <summary>The package pays on the day of the purchase and on 29 further days. It ends during the day after that, which pays nothing.</summary>
    [Theory]
    [InlineData(28, true)]
    [InlineData(29, false)]
    [InlineData(30, false)]
    public void The_daily_package_announces_the_next_payment_only_if_there_is_one(int elapsedDays, bool paysAgain)
    {
        Player.userSaveData.dailyJewelPackageFinishTime = Util.GetAddDayTime(30);
        TimeManager.serverTime = TimeManager.serverTime.AddDays(elapsedDays);
        Assert.Equal(paysAgain, Player.storeData.FindOffer(eStoreItemID.DailyJewelPackage)!.PaysAgainAtMidnight);
    }

    /// <summary>At the highest level, the button says "Max", and the cell with the price disappears.</summary>
    [Theory]
    [InlineData(1, Captions.LevelUp, 2)]
    [InlineData(0, Captions.Max, 1)]
    public void An_artifact_at_its_highest_level_shows_no_price(int remainingLevels, string expectedCaption, int expectedCells)
    {
        UserArtifactInfo artifact = Player.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.AncientScroll];
        artifact.purchased = true;
        artifact.allocated = true;
        while (artifact.CanLevelUp())
            artifact.IncreaseLevel();
        artifact.level -= remainingLevels;
        OpenTab(eMainMenu.Artifact);
        play.Step(0.5f);

        SceneObject row = ArtifactUI.Instance.Object.GetComponentsInChildren<ArtifactSlot>().First().Object;
        KitButton levelUpButton = row.GetComponentsInChildren<KitButton>().First(button => button.Caption is not null);
        Assert.Equal(expectedCaption, levelUpButton.Caption!.Text);
        Assert.Equal(expectedCells, row.GetComponentsInChildren<ItemCell>().Count(cell => cell.Object.IsActive));
    }

    /// <summary>The button explains which enemies around the target are hit too. A blow hits one enemy, and healing hits none.</summary>
    [Theory]
    [InlineData(eSkillID.Meteo, true)]
    [InlineData(eSkillID.Blow, false)]
    [InlineData(eSkillID.Blessing, false)]
    public void Only_skills_with_a_damage_radius_have_a_button_that_explains_it(eSkillID id, bool hasButton)
    {
        var skill = new SkillData(Player.heroData.GetHeroList()[0], id, skillIndex: 0);
        ShellPlay.Windows.Show(null, eWindowType.SkillInfo, skill, true);
        play.Step(0.5f);
        IEnumerable<KitButton> buttons = Window.GetComponentsInChildren<KitButton>();
        Assert.Equal(hasButton, buttons.Any(button => button.Object.IsActive && button.HasCaption(Captions.DamageRadius)));
    }

    /// <summary>At the highest level, the button says "Max" and has no price, for which it uses the asset Cash.</summary>
    [Theory]
    [InlineData(1, "+1 레벨업", Gold)]
    [InlineData(0, Captions.Max, Cash)]
    public void A_skill_at_its_highest_level_shows_no_price(int remainingLevels, string expectedCaption, eAssetType expectedAsset)
    {
        IEnumerable<SkillData> skills = Player.heroData.GetHeroList().SelectMany(hero => hero.GetSkillList());
        SkillData skill = skills.First(skill => skill.limitLevel > 0);
        skill.level = skill.limitLevel - remainingLevels;
        ShellPlay.Windows.Show(null, eWindowType.SkillInfo, skill, true);
        play.Step(0.5f);
        PriceButton levelUpButton = Window.GetComponentsInChildren<PriceButton>().First();
        Assert.Equal((expectedCaption, expectedAsset), (levelUpButton.KitButton.Caption!.Text, levelUpButton.Asset));
    }
}
