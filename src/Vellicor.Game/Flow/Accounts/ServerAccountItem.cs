namespace Vellicor.Game;

/// <summary>A row of the account list.</summary>
public sealed class ServerAccountItem : Component, iMessageBox
{
    ServerAccountInfo account = null!;    // bound by Build

    public static ServerAccountItem Build(SceneObject list, float width, ServerAccountInfo account)
    {
        ListRow row = TitleRow.Build(list, width, "hero", TextOf(account));
        row.AddArrow();
        ServerAccountItem item = row.Object.AddComponent<ServerAccountItem>();
        item.account = account;
        row.Clicked = item.OnClick_Select;
        row.IsChosen = !account.isNew && ServerAccountManager.Instance.GetChosen() is var chosen
            && (chosen.server, chosen.slot) == (account.server, account.slot);
        return item;
    }

    public void OnClick_Select()
    {
        SoundManager.PlayButtonClick();
        if (account.isNew && !Util.CanCreateNewAccount(DataManager.GetMainServer()))
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, StartManager.ClosedForNewAccounts);
        else
            MessageBoxManager.Instance.Show(this, eMessageBoxType.ConfirmSelectServer, Util.GetJustServerName(account.server),
                account.Name);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != eMessageBoxType.ConfirmSelectServer || result != eMessageBoxResult.Confirm)
            return;
        ServerAccountManager.Instance.Choose(account);
        StartManager.Instance.HideSelectServerList();
    }

    /// <summary>On another server's place for beginners with the time that is left there; at home they stay.</summary>
    internal static string TextOf(ServerAccountInfo account)
    {
        if (account.isNew)
            return Locale.Text("새 계정 생성");
        long left = account.server == 0 || !ServerAddress.IsSetByPlayer ? 0 : Util.GetBeginnerTime(account.createTime);
        return left == 0 ? account.Name : Phrase.WithNote(account.Name, Phrase.Left(Util.GetRemainTimeInfoShortText(left)));
    }
}
