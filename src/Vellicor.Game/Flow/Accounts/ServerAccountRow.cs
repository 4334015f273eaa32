/*
 * Shows one account as a row of the title screen's list and lets the player pick it. Build ties
 * the row's click to OnClick_Select, which opens either a refusal or a question in a window. The
 * answer comes back to OnResult, and a confirmed account goes through ServerAccountManager before
 * StartManager is told to show it.
 */
namespace Vellicor.Game;

public sealed class ServerAccountRow : Component, iWindowListener
{
    ServerAccountInfo account = null!;    // assigned by Build

    public static ServerAccountRow Build(SceneObject list, float width, ServerAccountInfo account)
    {
        ListRow row = TitleRow.Build(list, width, "hero", GetText(account));
        row.AddArrow();
        ServerAccountRow serverAccountRow = row.Object.AddComponent<ServerAccountRow>();
        serverAccountRow.account = account;
        // Set after the account is assigned, since the click handler reads that field.
        row.Clicked = serverAccountRow.OnClick_Select;
        ServerAccountInfo chosenAccount = ServerAccountManager.Instance.GetAccountToPlay();
        bool isSameAccount = chosenAccount.server == account.server && chosenAccount.slot == account.slot;
        row.IsChosen = isSameAccount && !account.isNew;
        return serverAccountRow;
    }

    public void OnClick_Select()
    {
        SoundManager.PlayButtonClick();
        // Checked at the click, so the row of a new account is listed even while the main server
        // refuses new ones. Existing accounts skip the check.
        bool isNewAccountRefused = account.isNew && !Util.CanCreateNewAccount(DataManager.GetMainServer());
        if (isNewAccountRefused)
            WindowManager.Instance.Show(this, eWindowType.SimpleOK, StartManager.ClosedForNewAccounts);
        else
            WindowManager.Instance.Show(this, eWindowType.ConfirmSelectServer, Util.GetServerKindName(account.server), account.Name);
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.ConfirmSelectServer || result != eWindowResult.Confirm)
            return;
        // Must come first: Choose replaces the account that GetAccountToPlay returns, so code that
        // asks for it afterwards gets this one.
        ServerAccountManager.Instance.Choose(account);
        StartManager.Instance.ShowChosenAccount();
    }

    /// <summary>
    /// The account's name. If the account must leave the beginners' server after some days, the remaining time follows. On the built-in server, beginners can
    /// stay.
    /// </summary>
    internal static string GetText(ServerAccountInfo account)
    {
        if (account.isNew)
            return Locale.Text("새 계정 생성");

        bool isBeginner = account.server == ServerAccountInfo.BeginnersServer;
        bool isBuiltInServer = !ServerAddress.IsSetByPlayer;
        bool canBeginnersStay = isBuiltInServer;
        bool isTimeLimited = isBeginner && !canBeginnersStay;
        // With a server address set by the player, an account on server 1 gets its remaining
        // seconds, counted from its creation time. In other cases the 0 leads to the plain name
        // below.
        long remainingSeconds = isTimeLimited ? Util.GetRemainingBeginnerSeconds(account.createTime) : 0;
        if (remainingSeconds == 0)
            return account.Name;

        return Phrase.WithNote(account.Name, Phrase.TimeLeft(Util.GetDurationInLargestUnit(remainingSeconds)));
    }
}
