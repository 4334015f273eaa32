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

    extension(GameServiceManager service)
    {
        public void ShowArchivement() { }
        public void ShowLeaderBoard() { }
    }

    extension(GameManager game)
    {
        public void Quit() => game.World.Service<IWindow>().Close();
    }

    extension(DeviceManager device)
    {
        public void ClearBackMenuQueue() { }
    }

    extension(SelectArrow arrow)
    {
        public void DoShow(SceneObject target, int depth) { }
    }

    extension(MailData mails)
    {
        public void UpdateMailList() { }
    }

    extension(DataManager data)
    {
        public long GetAssetAmount(eAssetType asset) => 0;
        public bool IsEnoughAsset(eAssetType asset, long amount) => false;
    }

    extension(UserData user)
    {
        public MailData mailData => new();
        public List<MailInfo> GetMailList() => [];
        public void DeleteMail(Roveru77.MailInfoClass mail) { }
    }

    extension(UserSaveData save)
    {
        public int GetMaxTicketCount(eAssetType ticket) => 5;
    }

    extension(Roveru77.MailInfoClass mail)
    {
        public string GetRemainTime() => "";
    }

    extension(Util)
    {
        public static bool AddItem(Roveru77.AssetInfoClass asset) => false;
    }
}
