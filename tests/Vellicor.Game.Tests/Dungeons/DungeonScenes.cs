namespace Vellicor.Game.Tests;

/// <summary>What happens in all dungeons: a fight begins, is won, and ends with a result. The tests of dungeons use these words without the name of this class.</summary>
static class DungeonScenes
{
    /// <summary>The banner that shows victory or defeat, and the rewards.</summary>
    public static SceneObject BattleResult => BattleResultBanner.Instance.Object;

    public static bool IsResultShown => BattleResultBanner.Instance.IsShown();

    public static bool IsOnStageLadder => GameManager.Instance.GetCurrentGameType() == eGameType.Stage;

    /// <summary>The mails with the rewards of dungeons, and all that they contain.</summary>
    public static int RewardMails => FindRewardMails().Count();
    public static List<AssetInfoClass> MailedRewards => [.. FindRewardMails().SelectMany(mail => mail.assetList)];

    /// <summary>Waits until all units stand in a battle and fight.</summary>
    public static void WaitForFight(eGameType battle, float seconds = 15f) => WaitUntil(() => IsFighting(battle), seconds);

    public static bool IsFighting(eGameType battle)
    {
        GameManager game = GameManager.Instance;
        bool isBattleRunning = game.GetCurrentGameType() == battle && !game.IsPause() && !game.IsBattleBeingPrepared && !game.IsBattleOver();
        return isBattleRunning && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.HaveAllUnitsAppeared();
    }

    public static void DefeatAllEnemies()
    {
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
            enemy.DieAtOnce();
    }

    /// <summary>Leaves the battle, as after a "Yes" to the question whether the player wants to.</summary>
    public static void GiveUp() => GameManager.Instance.GiveUp();

    public static void WaitForResult(float seconds = 200f) => WaitUntil(() => IsResultShown, seconds);

    /// <summary>Waits until the party is back on the stage ladder. The result closes by itself.</summary>
    public static void WaitForStageLadder(float seconds = 15f) => WaitUntil(() => IsOnStageLadder && !GameManager.Instance.IsPause(), seconds);

    /// <summary>Gives the player potions that he can take into a dungeon.</summary>
    public static void OwnPotions(int count) => StorageManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!, count);

    public static int CountPotions() => StorageManager.Instance.GetItemCount(ItemData.Instance.GetItem(eItemID.PortionDefence)!);

    /// <summary>Ends the program without a chance to save, and starts the game again.</summary>
    public static Headless StartAgainAtOnce(this Headless play)
    {
        Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        return restartedPlay;
    }

    static IEnumerable<MailInfo> FindRewardMails() => DataManager.Instance.userData.mailData.mailList.Where(mail => mail.title == "던전 클리어 보상");
}
