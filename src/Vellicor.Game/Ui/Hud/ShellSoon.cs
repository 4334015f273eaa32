namespace Vellicor.Game;

/// <summary>Stand-ins for members of other rooms that don't exist yet. The real ones take precedence by themselves.</summary>
[NotYet]
static class ShellSoon
{
    extension(ChatManager chat)
    {
        public bool IsShow() => false;
        public void SetShow(bool show, int tabIndex) { }
        public void SetShowNewIcon(eChatType chatType) { }
    }
}
