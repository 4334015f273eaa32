namespace Vellicor.Game;

/// <summary>One of the tasks that lead a new player through the game: its title, its reward, and how far the player is with it.</summary>
public sealed class MissionInfo(eMissionID missionID, string title, params List<AssetInfoClass> rewardList) : MissionInfoClass
{
    public eMissionID missionID { get; } = missionID;
    public string title { get; } = Locale.Text(title, UserData.CAN_REBIRTH_STAGE);

    /// <summary>
    /// The title of a mail with the rewards. It is Korean, because the mailbox translates titles into the language that is set when it opens.
    /// </summary>
    internal string MailTitle { get; } = string.Format(title, UserData.CAN_REBIRTH_STAGE);

    public List<AssetInfoClass> rewardList { get; } = rewardList;

    /// <summary>Whether the player has done the task and has also collected the reward.</summary>
    public bool IsDone => completed && getReward;

    public void SetDone()
    {
        completed = true;
        getReward = true;
    }

    /// <summary>Gives the player the whole reward of the mission.</summary>
    /// <returns>False when the bag has no room for all of it. Then the player gets nothing and can try again later.</returns>
    public bool TryGiveReward()
    {
        bool hasRoom = InventoryManager.Instance.HasRoom(rewardList);
        if (!hasRoom)
            return false;

        getReward = true;
        foreach (AssetInfoClass reward in rewardList)
        {
            if (reward.assetType == eAssetType.Item)
                InventoryManager.Instance.AddItem(reward.ToItem(), (int)reward.amount);
            else
                Util.TryGiveReward(reward);    // always succeeds for currencies and boosters
        }
        return true;
    }
}
