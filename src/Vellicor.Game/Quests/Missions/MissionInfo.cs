namespace Vellicor.Game;

/// <summary>One of the tasks that lead a new player through the game.</summary>
public sealed class MissionInfo(eMissionID missionID, string title, params List<AssetInfoClass> rewardList) : MissionInfoClass
{
    public eMissionID missionID { get; } = missionID;
    public string title { get; } = Locale.Text(title, UserData.CAN_REBIRTH_STAGE);

    /// <summary>
    /// The title of a mail with the rewards. The mail box translates a source text itself, also after the language has changed, but can't put a number into it.
    /// </summary>
    internal string MailTitle => title.Contains("{0}") ? this.title : title;

    public List<AssetInfoClass> rewardList { get; } = rewardList;

    public bool IsDone => completed && getReward;

    public void SetDone() => completed = getReward = true;

    /// <summary>Gives the player all that the mission pays.</summary>
    /// <returns>False when the bag has no room for all of it: then nothing is given.</returns>
    public bool DoGetReward()
    {
        if (!InventoryManager.Instance.HasRoom(rewardList))
            return false;
        getReward = true;
        foreach (AssetInfoClass reward in rewardList)
        {
            if (reward.assetType == eAssetType.Item)
                InventoryManager.Instance.AddItem(reward.ToItem(), (int)reward.amount);
            else
                Util.AddItem(reward);
        }
        return true;
    }
}
