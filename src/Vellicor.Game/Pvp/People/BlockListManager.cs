namespace Vellicor.Game;

/// <summary>Whose messages the player doesn't want. Only this machine knows, and each account has its own list.</summary>
public sealed class BlockListManager : SingletonMono<BlockListManager>
{
    internal const string KeyEnd = "BlockList";

    readonly List<BlockListInfo> blockList = [];

    /// <summary>Reads the list of the account that was chosen.</summary>
    public void Init()
    {
        blockList.Clear();
        blockList.AddRange((StoredRecord.Read<BlockListInfo?[]>(GetKey()) ?? []).OfType<BlockListInfo>());
    }

    public static string GetKey() => $"{Util.GetServerKey()}{KeyEnd}";

    public List<BlockListInfo> GetBlockList() => blockList;

    public bool IsInBlockList(int userNo) => blockList.Exists(blocked => blocked.userNo == userNo);

    /// <summary>For news that only name the player.</summary>
    public bool IsInBlockList(string? nickname) => blockList.Exists(blocked => blocked.nickname == nickname);

    public void AddBlockList(int userNo, string nickname, int portrait)
    {
        if (IsInBlockList(userNo))
            return;
        blockList.Add(new BlockListInfo { userNo = userNo, nickname = nickname, portrait = portrait, date = Util.Now() });
        SaveBlockList();
        ChatManager.Instance.CheckNeedToUpdateChatList();
    }

    public void RemoveBlockList(int userNo)
    {
        if (blockList.Find(blocked => blocked.userNo == userNo) is { } found)
            blockList.Remove(found);
        SaveBlockList();
        ChatManager.Instance.CheckNeedToUpdateChatList();
    }

    public void SaveBlockList() => StoredRecord.Write(GetKey(), blockList);

    protected override void OnCreate() => Init();
}
