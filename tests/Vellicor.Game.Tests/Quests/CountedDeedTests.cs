using static Vellicor.Game.eAchievementID;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Tests that daily quests and achievements count what the player does.</summary>
public sealed class CountedDeedTests : ItemWindowPlay
{
    /// <param name="Do">Does something once.</param>
    /// <param name="QuestDay">The weekday whose quest asks for it, or null if no quest does.</param>
    /// <param name="Achievements">The achievements that count it.</param>
    sealed record Deed(Action<ShellPlay> Do, DayOfWeek? QuestDay, params eAchievementID[] Achievements);

    static readonly Dictionary<string, Deed> deeds = new()
    {
        ["raise an artifact"] = new(RaiseArtifact, DayOfWeek.Sunday),
        ["raise a hero"] = new(_ => Player.heroData.GetAllHeroList()[0].DoLevelUp(1), DayOfWeek.Monday),
        ["rebirth"] = new(BeReborn, DayOfWeek.Tuesday, RebirthCount, eAchievementID.RebirthPoint),
        ["clear a dungeon"] = new(SweepDungeon, DayOfWeek.Wednesday, ClearDungeon),
        ["brew a potion"] = new(BrewPotion, DayOfWeek.Thursday),
        ["open a quest"] = new(OpenQuest, DayOfWeek.Friday),
        ["win a match"] = new(play => WinBattle(play, eGameType.PvP), DayOfWeek.Saturday, NormalPvPWin),
        ["conquer an island"] = new(play => WinBattle(play, eGameType.ResourcesIslandVSCom), QuestDay: null, IslandOccupation),
        ["buy an artifact"] = new(BuyArtifact, QuestDay: null, ArtifactList),
        ["buy a hero"] = new(BuyHero, QuestDay: null, TeamMember),
        ["reinforce an item of quality B"] = new(ReinforceItem, QuestDay: null, ReinforceBQuality),
        ["raise the limit for reinforcing"] = new(_ => Player.IncreaseLimitReinforceLevel(), QuestDay: null, IncreaseLimitReinforceLevel),
    };

    public static TheoryData<string> DeedNames => [.. deeds.Keys];

    static UserData Player => DataManager.Instance.userData;

    [Theory]
    [MemberData(nameof(DeedNames))]
    public void What_the_player_does_counts_for_the_days_quest_and_for_achievements(string name)
    {
        var sunday = new DateTime(2026, 3, 1, 12, 0, 0);

        (Action<ShellPlay> doOnce, DayOfWeek? questDay, eAchievementID[] achievements) = deeds[name];
        TimeManager.serverTime = sunday.AddDays((int)(questDay ?? DayOfWeek.Sunday));
        PrepareMaterials();
        Player.dailyQuestData.UpdateNow();
        long[] previousCounts = CountAchievements();

        doOnce(play);

        Assert.Equal(questDay is null ? 0 : 1, Player.dailyQuestData.dailyQuestInfo.GetCurrentProgressCount());
        Assert.Equal(achievements, CountAchievements().Index().Where(count => count.Item != previousCounts[count.Index]).Select(count => (eAchievementID)count.Index));

        static long[] CountAchievements() => [.. Enum.GetValues<eAchievementID>().Select(Player.achievementData.GetAccumulateCount)];
    }

    void PrepareMaterials()
    {
        Own(eAssetType.Jewel, 100_000);
        Own(eAssetType.Gold, 100_000);
        play.GiveAsset(eAssetType.Silver, 100_000);
        Own(StrangeEgg, B, count: 500);
        foreach (eItemID material in (eItemID[])[Essence, Metal, Fabric])
            Own(material, B, count: 500);
        Storage.AddItem(ItemData.Instance.GetItem(Lumber1), 100);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 100);
    }

    static void RaiseArtifact(ShellPlay play)
    {
        UserArtifactInfo artifact = Player.userArtifactData.GetUnPurchasedArtifactList()[0];
        artifact.MarkAsPurchased();
        artifact.SetAllocated(true);
        OpenTab(eMainMenu.Artifact);
        ArtifactUI.Instance.UpdateSlots();
        play.Step(0.5f);
        ArtifactSlot slot = ArtifactUI.Instance.Object.GetComponentsInChildren<ArtifactSlot>().First();
        slot.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption is not null).Button.Click();
    }

    static void BeReborn(ShellPlay play)
    {
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        ShellPlay.Windows.Show(play, eWindowType.RebirthConfirm);
        play.Step(2f);
        Window.GetComponentsInChildren<KitButton>().Last(button => button.HasCaption(Captions.Rebirth)).Button.Click();
    }

    static void SweepDungeon(ShellPlay play)
    {
        GameManager.Instance.SetDungeonLevel(Player.dungeonData.GetDungeonList()[0], level: 1);
        GameManager.Instance.RewardDungeonVictory(wasSwept: true);
    }

    static void BrewPotion(ShellPlay play)
    {
        ShellPlay.Windows.Show(play, eWindowType.AlchemistCamp);
        play.Step(0.3f);
        play.Touch(Window.GetComponentsInChildren<PriceButton>().First(button => button.Object.IsActive).Object);
    }

    static void OpenQuest(ShellPlay play) => QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().OpenQuest();

    static void WinBattle(ShellPlay play, eGameType battle)
    {
        LeftInBattleTests.StartBattle(battle);
        play.Step(3f);
        GameManager.Instance.FinishBattle(eBattleResult.Win);
    }

    static void BuyArtifact(ShellPlay play)
    {
        ShellPlay.Windows.Show(ArtifactUI.Instance, eWindowType.ArtifactShop);
        Window.GetComponentsInChildren<ListRow>().First().FindButton(Captions.Purchase).Button.Click();
    }

    static void BuyHero(ShellPlay play)
    {
        Hero hero = Player.heroData.GetHeroList().First(hero => !hero.purchased && hero.GetPurchasePrice() > 0);
        ShellPlay.Windows.Show(play, eWindowType.HeroCatalogue, hero);
        Window.GetComponentsInChildren<PriceButton>().First().KitButton.Button.Click();
        GetWindow<NeedAssetQuestion>().OnClick_Purchase();
    }

    static void ReinforceItem(ShellPlay play)
    {
        play.World.Random.QueueValues(0f);    // a success
        Assert.Equal(eReinforceOutcome.Succeeded, Reinforcing.TryReinforce(Own(Staff, B), blessingJewelCount: 0));
    }
}
