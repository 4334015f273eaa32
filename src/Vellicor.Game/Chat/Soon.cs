namespace Vellicor.Game;

[NotYet]
public sealed class BlockListManager : SingletonMono<BlockListManager>
{
    public void Init() { }
    public bool IsInBlockList(int userNo) => false;
}

[NotYet]
public sealed class GuildMenuMain : Component
{
    public void AddChatItem() { }
}
