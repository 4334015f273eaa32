/*
 * Builds a clickable row for one account and turns a click into a choice. Build attaches this
 * component to the row and gives it the account. A click opens a message box, whose answer arrives
 * in OnResult. Only a confirmation passes the account to ServerAccountManager, which stores it,
 * and then hides the list.
 */
namespace Vellicor.Game;

/// <summary>A row in the list of accounts.</summary>
public sealed class ServerAccountItem : Component, iMessageBox
{
    ServerAccountInfo account = null!;    // assigned by Build

    public static ServerAccountItem Build(SceneObject list, float width, ServerAccountInfo account)
    {
        ListRow row = TitleRow.Build(list, width, "hero", GetText(account));
        row.AddArrow();
        ServerAccountItem item = row.Object.AddComponent<ServerAccountItem>();
        item.account = account;
        row.Clicked = item.OnClick_Select;
        ServerAccountInfo chosenAccount = ServerAccountManager.Instance.GetAccountToPlay();
        // Compares server and slot instead of references, because GetAccountToPlay can create a
        // fresh entry on each call. Entries for new accounts keep slot 0 and could match by these
        // numbers, so the next line excludes them.
        bool isSameAccount = chosenAccount.server == account.server && chosenAccount.slot == account.slot;
        row.IsChosen = isSameAccount && !account.isNew;
        return item;
    }

    public void OnClick_Select()
    {
        SoundManager.PlayButtonClick();
        bool isServerClosedForAccount = account.isNew && !Util.CanCreateNewAccount(DataManager.GetMainServer());
        if (isServerClosedForAccount)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, StartManager.ClosedForNewAccounts);
        else
            MessageBoxManager.Instance.Show(this, eMessageBoxType.ConfirmSelectServer, Util.GetJustServerName(account.server), account.Name);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        // OnClick_Select opens two types of box with this object as listener. Checking the type
        // keeps an answer to the SimpleOK notice from choosing the account.
        if (messageBoxType != eMessageBoxType.ConfirmSelectServer || result != eMessageBoxResult.Confirm)
            return;
        ServerAccountManager.Instance.Choose(account);
        StartManager.Instance.HideSelectServerList();
    }

    /// <summary>
    /// The account's name. For an account on the beginners' server, the time follows after which the account must leave it. On the built-in server,
    /// beginners can stay.
    /// </summary>
    internal static string GetText(ServerAccountInfo account)
    {
        if (account.isNew)
            return Locale.Text("새 계정 생성");

        bool isBeginner = account.server == ServerAccountInfo.BeginnersServer;
        bool canBeginnersStay = !ServerAddress.IsSetByPlayer;    // the built-in server doesn't move them
        bool isTimeLimited = isBeginner && !canBeginnersStay;
        // 0 means that no time is shown. Accounts on server 0 get it, and on the built-in server
        // those on server 1 too.
        long remainingSeconds = isTimeLimited ? Util.GetBeginnerTime(account.createTime) : 0;
        if (remainingSeconds == 0)
            return account.Name;

        return Phrase.WithNote(account.Name, Phrase.TimeLeft(Util.GetRemainTimeInfoShortText(remainingSeconds)));
    }
}
