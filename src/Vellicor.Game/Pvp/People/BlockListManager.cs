namespace Vellicor.Game;

/// <summary>The players whose messages are hidden. Each main server has its own list, which is stored only on this computer.</summary>
public sealed class BlockListManager : SingletonComponent<BlockListManager>
{
    /// <summary>The end of the name of the setting that stores the list. The name begins with the main server's key.</summary>
    internal const string KeyEnd = "BlockList";

    readonly List<BlockedPlayer> blockedPlayers = [];

    /// <summary>Reads the list of players who are blocked on the current main server.</summary>
    public void Init()
    {
        BlockedPlayer?[] storedList = StoredRecord.Read<BlockedPlayer?[]>(GetKey()) ?? [];
        blockedPlayers.Clear();
        blockedPlayers.AddRange(storedList.OfType<BlockedPlayer>());
    }

    public static string GetKey() => $"{Util.GetServerKey()}{KeyEnd}";

    public List<BlockedPlayer> GetBlockedPlayers() => blockedPlayers;

    public bool IsBlocked(int userNo) => blockedPlayers.Exists(blocked => blocked.userNo == userNo);

    /// <summary>Whether a player with this nickname is blocked. Messages that don't contain the player's number are checked in this way.</summary>
    public bool IsBlocked(string? nickname) => blockedPlayers.Exists(blocked => blocked.nickname == nickname);

    public void Block(int userNo, string nickname, int portrait)
    {
        if (IsBlocked(userNo))
            return;
        blockedPlayers.Add(new BlockedPlayer { userNo = userNo, nickname = nickname, portrait = portrait, date = Util.Now() });
        Save();
        ChatManager.Instance.HideMessagesOfBlockedPlayers();
    }

    public void Unblock(int userNo)
    {
        int index = blockedPlayers.FindIndex(blocked => blocked.userNo == userNo);
        if (index >= 0)
            blockedPlayers.RemoveAt(index);
        Save();
        ChatManager.Instance.HideMessagesOfBlockedPlayers();
    }

    public void Save() => StoredRecord.Write(GetKey(), blockedPlayers);

    protected override void OnCreate() => Init();
}
