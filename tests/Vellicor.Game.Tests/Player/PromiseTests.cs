using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>What windows promise is what comes, with all that adds to it.</summary>
public sealed class PromiseTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(RebirthPoint, 419)]    // 399 for a hundred stages
    [InlineData(Silver, 239)]          // 187 for the fourth quest
    public void Guild_and_artifacts_add_to_what_is_shown(eAssetType asset, long gain)
    {
        Player.userGuildData.guildInfo.guildLevel = 6;
        UserArtifactInfo bank = Player.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.PiggyBank];
        (bank.purchased, bank.allocated, bank.level) = (true, true, 21);
        Player.SetClearedMaxStageLevel(eStageMode.Forest, 100);
        QuestInfo quest = Player.questData.questList[3];
        quest.DoOpen();
        if (asset == Silver)
            MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        else
            ShellPlay.Windows.Show(play, eMessageBoxType.RebirthConfirm);
        play.Step(0.5f);
        Assert.Contains(play.World.Root.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text == gain.ToNumberFormat());

        long before = DataManager.Instance.GetAssetAmount(asset);
        if (asset == Silver)
            quest.DoGet();
        else
            ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<RebirthConfirm>().OnClick_Rebirth();
        Assert.Equal(gain, DataManager.Instance.GetAssetAmount(asset) - before);
    }

    /// <summary>It pays on the day of the purchase and on 29 more, and ends in the course of the next one.</summary>
    [Theory]
    [InlineData(28, true)]
    [InlineData(29, false)]
    [InlineData(30, false)]
    public void The_daily_package_counts_down_only_to_a_share_that_comes(int daysLater, bool counts)
    {
        Player.userSaveData.dailyJewelPackageFinishTime = Util.GetAddDayTime(30);
        TimeManager.serverTime = TimeManager.serverTime.AddDays(daysLater);
        Assert.Equal(counts, Player.storeData.GetStoreInfo(eStoreItemID.DailyJewelPackage)!.PaysAgainAtMidnight);
    }

    /// <summary>Of the scroll and of a skill.</summary>
    [Theory]
    [InlineData(1, "레벨업", "+1 레벨업")]
    [InlineData(0, "최대", "최대")]
    public void After_the_last_level_nothing_is_asked_for(int levelsLeft, string artifactButton, string skillButton)
    {
        UserArtifactInfo scroll = Player.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.AncientScroll];
        (scroll.purchased, scroll.allocated) = (true, true);
        while (scroll.CanLevelUp())
            scroll.IncreaseLevel();
        scroll.level -= levelsLeft;
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        play.Step(0.5f);
        ArtifactItem place = ArtifactUI.Instance.Object.GetComponentsInChildren<ArtifactItem>().First();
        Assert.Equal((artifactButton, 1 + levelsLeft),
            (place.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption is not null).Caption!.Text, place.Object.GetComponentsInChildren<ItemCell>().Count(cell => cell.Object.IsActive)));

        SkillData skill = Player.userCharacterData.GetCharacterList().SelectMany(hero => hero.GetSkillList()).First(skill => skill.limitLevel > 0);
        skill.level = skill.limitLevel - levelsLeft;
        ShellPlay.Windows.Show(null, eMessageBoxType.SkillInfo, skill, true);
        play.Step(0.5f);
        PriceButton levelUp = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PriceButton>().First();
        Assert.Equal((skillButton, levelsLeft > 0 ? Gold : Cash), (levelUp.Button.Caption!.Text, levelUp.Asset));
    }
}
