using Vellicor.Testing;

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

    [Fact]
    public void A_beginner_sees_marks_as_soon_as_there_is_news()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        play.Step(1f);
        AlramManager.Instance.SetShowNew(eAlramType.Archivement);
        UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
        play.Step(10f);
        SceneObject column = UIManager.Instance.Object.Find("right")!;
        Assert.Equal((true, true, true), (IsMarked(column.Child(0)), IsMarked(column.Child(2)), IsMarked(MainMenu.Instance.Object.Find("shop")!)));
    }

    /// <summary>Rebirths are counted without standing in the list, and stages are cleared behind it. The mark would lead to nothing.</summary>
    [Fact]
    public void Achievements_are_marked_only_for_what_their_list_has_still_to_show()
    {
        using Headless play = Headless.NewGame(seed: 4);
        play.TouchToStart();
        play.Step(1f);
        Badge mark = UIManager.Instance.AlramIcons[eAlramType.Archivement];
        Player.archivementData.IncreaseCount(eArchivementID.RebirthCount, 3);
        Assert.False(mark.Object.ActiveSelf);
        UIManager.Instance.OnClick_Archivement();
        Player.archivementData.IncreaseCount(eArchivementID.ClearStage, 500);
        Assert.False(mark.Object.ActiveSelf);
        MessageBoxManager.Instance.CloseAll();
        Player.archivementData.IncreaseCount(eArchivementID.ClearStage, 1);
        Assert.True(mark.Object.ActiveSelf);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Archivement);    // from the settings
        Assert.False(mark.Object.ActiveSelf);
    }

    static bool IsMarked(SceneObject thing) => thing.GetBelow<Badge>().Any(mark => mark.Object.ActiveSelf);
}
