using Vellicor.Testing;
using static Vellicor.Game.eArchivementID;

namespace Vellicor.Game.Tests;

public class WaitingMarkTests
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>The player closed the game before looking at any of it.</summary>
    [Fact]
    public void What_waits_is_marked_again_after_a_restart()
    {
        Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        Player.missionData.PassAllMission();
        MissionManager.Instance.UpdateInfo();
        while (!Player.dailyQuestData.dailyQuestInfo.CanGetReward())
            Player.dailyQuestData.IncreaseCount(Player.dailyQuestData.dailyQuestInfo.GetDailyQuestID(), 1);
        Player.materialStorageData.AddItem([new AssetInfoClass { assetType = eAssetType.Gold, amount = 1 }]);
        Player.islandStorageData.SetData("""[{"season":6,"islandLevel":1,"remainTime":"2027-01-01 00:00:00"}]""");
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, -DataManager.Instance.GetAssetAmount(eAssetType.PvPTicket));
        DataManager.Instance.UpdateAsset(eAssetType.PvPTicket, 1);
        play.Step(10f);
        play.CloseWindow();
        play = play.StartAgain(hoursLater: 0.1f);
        play.TouchToStart();
        play.Step(10f);
        Assert.Equal((true, true, true, true), (
            UIManager.Instance.AlramIcons[eAlramType.Archivement].Object.ActiveSelf,
            IsMarked(MainMenu.Instance.Object.Find("swords")!),
            IsMarked(play.World.Root.GetBelow<Panel>().First(place => place.Object.Name == "storehouse").Object),
            IsMarked(WorldMapIsland.Instance.Object)));
        foreach (eMainManu menu in (ReadOnlySpan<eMainManu>)[eMainManu.PvP, eMainManu.Hero])
        {
            MainMenu.Instance.ShowMenu(menu, reload: false);
            play.Step(10f);
        }
        Assert.False(IsMarked(MainMenu.Instance.Object.Find("swords")!));
        play.Dispose();
    }

    /// <summary>Rebirths are counted without standing in the list.</summary>
    [Theory]
    [InlineData(ClearStage, 990, false)]      // 5 jewels for every 10 stages
    [InlineData(ClearStage, 1000, true)]
    [InlineData(NormalPvPWin, 490, false)]    // 1,000 gold for every 10 wins
    [InlineData(NormalPvPWin, 500, true)]
    [InlineData(ArtifactList, 1, true)]
    [InlineData(RebirthCount, 9999, false)]
    public void Achievements_are_marked_when_they_are_worth_a_look(eArchivementID id, long count, bool isMarked)
    {
        using Headless play = Headless.NewPlayer(seed: 4);
        Player.archivementData.IncreaseCount(id, count);
        Assert.Equal(isMarked, Player.archivementData.HasNews());
    }

    [Fact]
    public void Others_talk_all_day_and_are_heard_when_they_answer()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        SceneObject chat = UIManager.Instance.Object.Find("right")!.Child(2);
        UIManager.Instance.SetShowNewMessageIcon(show: false, eChatType.Normal);
        UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
        Assert.False(IsMarked(chat));
        UIManager.Instance.ExpectAnswer();
        UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
        Assert.True(IsMarked(chat));
    }

    static bool IsMarked(SceneObject thing) => thing.GetBelow<Badge>().Any(mark => mark.Object.ActiveSelf);
}
