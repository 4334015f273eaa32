/*
 * Performs deeds in the headless game, mostly through its windows and buttons, and checks which
 * counters they move. GetReadyForAllDeeds stocks the player first, then Do translates the text of
 * a test row into an action and runs it. One test compares the daily quest's progress after the
 * deed, the other compares the counts of the listed achievements before and after it. Helpers such
 * as Own, Wait and Touch, and the running game, aren't declared here but shared with other tests.
 */
using static Vellicor.Game.eAchievementID;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Tests that daily quests and achievements count what the player does.</summary>
public sealed class CountedDeedTests : ItemWindowPlay
{
    static UserData Player => DataManager.Instance.userData;

    [Theory]
    [InlineData(DayOfWeek.Sunday,    "upgrade an artifact")]
    [InlineData(DayOfWeek.Monday,    "level up a hero")]
    [InlineData(DayOfWeek.Tuesday,   "rebirth")]
    [InlineData(DayOfWeek.Wednesday, "clear a dungeon")]
    [InlineData(DayOfWeek.Thursday,  "brew a potion")]
    [InlineData(DayOfWeek.Friday,    "open a quest")]
    [InlineData(DayOfWeek.Saturday,  "win a match")]
    public void The_daily_quest_counts_what_it_asks_for_on_this_weekday(DayOfWeek weekday, string task)
    {
        // The stock must be there before the quest begins, because a Thursday asks for dungeons
        // while something is missing for potions.
        GetReadyForAllDeeds();
        BeginDailyQuestOf(weekday);

        Do(task);

        Assert.Equal(1, Player.dailyQuestData.dailyQuestInfo.GetCurrentProgressCount());
    }

    [Theory]
    [InlineData("rebirth",                  eAchievementID.RebirthPoint)]
    [InlineData("clear a dungeon",          ClearDungeon)]
    [InlineData("win a match",              NormalPvPWin)]
    [InlineData("conquer an island",        IslandOccupation)]
    [InlineData("buy an artifact",          ArtifactList)]
    [InlineData("buy a hero",               TeamMember)]
    [InlineData("reinforce a B-grade item", ReinforceBQuality)]
    [InlineData("raise the limit for reinforcing", IncreaseLimitReinforceLevel)]
    public void What_the_player_does_counts_only_for_its_own_achievement(string deed, eAchievementID achievement)
    {
        GetReadyForAllDeeds();

        List<eAchievementID> changedAchievements = FindAchievementsChangedBy(() => Do(deed));

        // Comparing the whole list also catches a deed that moves a second listed achievement by
        // mistake.
        Assert.Equal([achievement], changedAchievements);
    }

    /// <summary>
    /// Returns the IDs whose count differs after the deed, in the order of the list. Achievements
    /// that weren't listed before the deed are left out, even if it changes them.
    /// </summary>
    static List<eAchievementID> FindAchievementsChangedBy(Action deed)
    {
        List<AchievementInfo> achievements = Player.achievementData.normalAchievementList.FindAll(achievement => achievement.IsListed);
        // The numbers are copied before the deed, because the same entries are read again
        // afterwards. Both lists keep their order, so the index pairs old and new.
        long[] countsBefore = [.. achievements.Select(achievement => achievement.accumulateCount)];
        deed();
        return [.. achievements.Where((achievement, index) => achievement.accumulateCount != countsBefore[index]).Select(achievement => achievement.GetAchievementID())];
    }

    static void BeginDailyQuestOf(DayOfWeek weekday)
    {
        var sunday = new DateTime(2026, 3, 1, 12, 0, 0);

        // Sunday has the value 0 in DayOfWeek and March 1st, 2026 is a Sunday, so Wednesday (3)
        // gives March 4th. The clock must be set before UpdateNow, which chooses the quest for it.
        TimeManager.serverTime = sunday.AddDays((int)weekday);
        Player.dailyQuestData.UpdateNow();
    }

    /// <summary>
    /// Gives one generous stock for all rows, so that no deed fails for want of money or material.
    /// </summary>
    static void GetReadyForAllDeeds()
    {
        Own(eAssetType.Jewel, 100_000);
        Own(eAssetType.Gold, 100_000);
        Own(eAssetType.Silver, 100_000);
        Own(StrangeEgg, B, count: 500);
        foreach (eItemID material in (eItemID[])[Essence, Metal, Fabric])
            Own(material, B, count: 500);
        Storage.AddItem(ItemData.Instance.GetItem(Lumber1), 100);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 100);
    }

    void Do(string deed)
    {
        // The switch only picks the action, which runs after it. A misspelt deed in a test row
        // throws instead of passing unnoticed.
        Action action = deed switch
        {
            "upgrade an artifact" => UpgradeArtifact,
            "level up a hero" => () => Player.heroData.GetAllHeroList()[0].DoLevelUp(1),
            "rebirth" => BeReborn,
            "clear a dungeon" => SweepDungeon,
            "brew a potion" => BrewPotion,
            "open a quest" => OpenQuest,
            "win a match" => () => WinBattle(eGameType.PvP),
            "conquer an island" => () => WinBattle(eGameType.ResourcesIslandVSCom),
            "buy an artifact" => BuyArtifact,
            "buy a hero" => BuyHero,
            "reinforce a B-grade item" => ReinforceItem,
            "raise the limit for reinforcing" => () => Player.IncreaseLimitReinforceLevel(),
            _ => throw new ArgumentException($"Nobody knows how to {deed}."),
        };
        action();
    }

    static void UpgradeArtifact()
    {
        UserArtifactInfo artifact = Player.userArtifactData.GetUnPurchasedArtifactList()[0];
        // The artifact is marked as owned without a purchase, since only its upgrade matters here.
        // The slots are updated afterwards so that they can show it.
        artifact.MarkAsPurchased();
        artifact.SetAllocated(true);
        OpenTab(eMainMenu.Artifact);
        ArtifactUI.Instance.UpdateSlots();
        Wait(seconds: 0.5f);
        ArtifactSlot slot = ArtifactUI.Instance.Object.GetComponentsInChildren<ArtifactSlot>().First();
        Touch(slot.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption is not null));
    }

    static void BeReborn()
    {
        // The rebirth needs a stage reached since the last one, so that there are points to count.
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        OpenWindow(eWindowType.RebirthConfirm);
        Touch(Captions.Rebirth);
    }

    static void SweepDungeon()
    {
        GameManager.Instance.SetDungeonLevel(Player.dungeonData.GetDungeonList()[0], level: 1);
        // The victory is rewarded as a sweep, so no battle has to be played.
        GameManager.Instance.RewardDungeonVictory(wasSwept: true);
    }

    static void BrewPotion()
    {
        OpenWindow(eWindowType.AlchemistCamp);
        Wait(seconds: 0.3f);
        Touch(Window.GetComponentsInChildren<PriceButton>().First(button => button.Object.IsActive));
    }

    static void OpenQuest()
    {
        OpenTab(eMainMenu.Quest);
        Touch(QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().FirstButton);
    }

    static void WinBattle(eGameType battle)
    {
        LeftInBattleTests.StartBattle(battle);
        Wait(seconds: 3f);
        // The win is declared after three seconds of battle, so the result doesn't depend on how
        // the fight goes.
        GameManager.Instance.FinishBattle(eBattleResult.Win);
    }

    static void BuyArtifact()
    {
        WindowManager.Instance.Show(ArtifactUI.Instance, eWindowType.ArtifactShop);
        Wait(seconds: 0.3f);
        Window.GetComponentsInChildren<ListRow>().First().Touch(Captions.Purchase);
    }

    static void BuyHero()
    {
        // Heroes without a price can't be bought, so they are passed over.
        Hero hero = Player.heroData.GetHeroList().First(hero => !hero.purchased && hero.GetPurchasePrice() > 0);
        OpenWindow(eWindowType.HeroCatalogue, hero);
        Touch(Window.GetComponentsInChildren<PriceButton>().First());
        // The price button only brings up a question, and the hero is bought when that is
        // answered.
        GetWindow<NeedAssetQuestion>().OnClick_Purchase();
    }

    void ReinforceItem()
    {
        const float success = 0f;

        // The queued number replaces the next random draw, so the attempt succeeds whatever the
        // seed is.
        play.World.Random.QueueValues(success);
        Reinforcing.TryReinforce(Own(Staff, B), blessingJewelCount: 0);
    }
}
