namespace Vellicor.Game;

/// <summary>The players whose messages are hidden. Each account has its own list, which is stored only on this computer.</summary>
public sealed class BlockListManager : SingletonComponent<BlockListManager>
{
    /// <summary>The end of the name of the setting that stores the list. The name begins with the account's key.</summary>
    internal const string KeyEnd = "BlockList";

    readonly List<BlockListInfo> blockList = [];

    /// <summary>Reads the list of the current account.</summary>
    public void Init()
    {
        BlockListInfo?[] storedList = StoredRecord.Read<BlockListInfo?[]>(GetKey()) ?? [];
        blockList.Clear();
        blockList.AddRange(storedList.OfType<BlockListInfo>());
    }

    public static string GetKey() => $"{Util.GetServerKey()}{KeyEnd}";

    public List<BlockListInfo> GetBlockList() => blockList;

    public bool IsInBlockList(int userNo) => blockList.Exists(blocked => blocked.userNo == userNo);

    /// <summary>Whether a player with this nickname is blocked. Messages that don't contain the player's number are checked in this way.</summary>
    public bool IsInBlockList(string? nickname) => blockList.Exists(blocked => blocked.nickname == nickname);

    public void AddBlockList(int userNo, string nickname, int portrait)
    {
        if (IsInBlockList(userNo))
            return;
        blockList.Add(new BlockListInfo { userNo = userNo, nickname = nickname, portrait = portrait, date = Util.Now() });
        SaveBlockList();
        ChatManager.Instance.HideMessagesOfBlockedPlayers();
    }

    public void RemoveBlockList(int userNo)
    {
        int index = blockList.FindIndex(blocked => blocked.userNo == userNo);
        if (index >= 0)
            blockList.RemoveAt(index);
        SaveBlockList();
        ChatManager.Instance.HideMessagesOfBlockedPlayers();
    }

    public void SaveBlockList() => StoredRecord.Write(GetKey(), blockList);

    protected override void OnCreate() => Init();
}
