using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The power fails while a run begins or ends: what belongs together has happened as a whole, or not at all.</summary>
public class KilledStartTests
{
    static ItemInfo Potion => ItemData.Instance.GetItem(eItemID.PortionDefence)!;
    static WorldMapDungeonInfo FirstDungeon => DataManager.Instance.userData.worldMapDungeonData.dungeonList[0];

    /// <summary>Potions are gone if and only if the price is, be it a ticket or the day.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(8)]
    [InlineData(30)]
    public void A_start_is_whole_or_has_not_happened(int frames)
    {
        foreach (bool isBasement in (bool[])[true, false])
        {
            Headless play = Prepare();
            Begin(isBasement);
            play.Step(frames * play.World.FixedStepTime);
            using Headless again = play.StartAgain(hoursLater: 0f);
            again.TouchToStart();
            bool isPaid = isBasement
                ? !DataManager.Instance.userData.CanEnterBasementDungeon()
                : DataManager.Instance.GetAssetAmount(eAssetType.DungeonTicket) == 1;
            Assert.Equal(isPaid ? 1 : 2, StorageManager.Instance.GetItemCount(Potion));
            Assert.True(isPaid || frames < 30);
        }
    }

    /// <summary>The boss stays away for a day if and only if its treasure is in the mail.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(30)]
    public void A_victory_is_whole_or_has_not_happened(int frames)
    {
        Headless play = Prepare();
        Begin(isBasement: false);
        play.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.WorldMapDungeon
            && !GameManager.Instance.IsPause() && UnitManager.Instance.IsAllReadyToBattle(), seconds: 12f);
        foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
            unit.ProcessDieImmediately();
        play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 3f);
        play.Step(frames * play.World.FixedStepTime);
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        int wins = FirstDungeon.clearedCount;
        Assert.Equal((wins, wins == 0), (DataManager.Instance.userData.mailData.mailList.Count(mail => mail.title == "던전 클리어 보상"), FirstDungeon.CanEnter()));
        Assert.True(wins == 1 || frames < 30);
    }

    static Headless Prepare()
    {
        Headless play = Veteran.Start(stage: 3000, strength: 1000);
        StorageManager.Instance.AddItem(Potion, 2);
        DataManager.Instance.UpdateAsset(eAssetType.DungeonTicket, 2 - DataManager.Instance.GetAssetAmount(eAssetType.DungeonTicket));
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        return play;
    }

    static void Begin(bool isBasement)
    {
        if (isBasement)
            MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapBasementDungeon);
        else
        {
            WorldMapUnit unit = WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().First(unit => unit.GetDungeonInfo() == FirstDungeon);
            MessageBoxManager.Instance.Show(unit, eMessageBoxType.WorldMapDungeon, unit);
        }
        SceneObject window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        window.GetComponentsInChildren<PotionSlots>().Single().SetAutoSelectPotion();
        window.GetComponent<WorldMapBasementDungeon>()?.OnClick_BattleStart();
        window.GetComponent<WorldMapDungeon>()?.OnClick_BattleStart();
    }
}
