namespace Vellicor.Game;

/// <summary>The window with the player's mails and the rewards that they contain.</summary>
public sealed class MailBox : Component, iShow, iShow<ItemInfo>, iClosed
{
    /// <summary>The number of frames between two checks for new mails.</summary>
    const int FramesBetweenChecks = 30;

    /// <summary>The rows of the list. The row of an emptied mail stays here, but is hidden.</summary>
    readonly List<MailRow> rows = [];

    /// <summary>All mails that have, or had, a row since the window was opened.</summary>
    readonly HashSet<MailInfo> addedMails = [];

    /// <summary>The item for which the player has opened the window. Null if he only wants to see his mails.</summary>
    ItemInfo? wantedItem;

    /// <summary>Whether the player has taken something from a mail since the window was opened. If so, the game is saved when the window closes.</summary>
    internal bool MustSaveOnClose { get; set; }

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    ListPanel list = null!;
    KitButton takeAllButton = null!;

    [Window(eWindowType.MailBox)]
    public static SceneObject Build() => Kit.Window<MailBox>("메일 박스", (window, body) =>
    {
        window.list = body.List(700f);
        window.list.EmptyNote = Locale.Text("받은 메일이 없습니다.");
        window.takeAllButton = body.MainButton("모두 받기", window.OnClick_TakeAll);
    }, WindowSize.Tall);

    public void Show() => ShowMails(wantedItem: null);

    /// <param name="wantedItem">The item for which the player opens the window. Mails that contain it come first.</param>
    public void Show(ItemInfo wantedItem) => ShowMails(wantedItem);

    void ShowMails(ItemInfo? wantedItem)
    {
        this.wantedItem = wantedItem;
        MustSaveOnClose = false;
        CancelDelayedCalls();
        rows.Clear();
        addedMails.Clear();
        list.Clear();
        list.IsLoading = true;
        takeAllButton.IsEnabled = false;
        const float loadingSeconds = 0.1f;
        CallAfter(loadingSeconds, AddNewMails);
    }

    /// <summary>Takes the rewards of all mails. Those for which the player has no room stay in their mails.</summary>
    public void OnClick_TakeAll()
    {
        SoundManager.PlayButtonClick();
        TakeRewards(rows.FindAll(row => row.Object.ActiveSelf));
    }

    /// <summary>Takes the rewards out of the mails of these rows, as far as there is room for them. The rows of emptied mails disappear.</summary>
    internal void TakeRewards(List<MailRow> chosenRows)
    {
        DataManager.Instance.userData.ClaimMails(chosenRows.ConvertAll(row => row.Mail), wantedItem);
        MustSaveOnClose = true;
        foreach (MailRow row in chosenRows)
        {
            row.UpdateRewards();
            row.Object.SetActive(row.Mail.assetList.Count > 0);
        }
        UpdateList();
        iItemContainer.OfferToMakeRoomFor(chosenRows.SelectMany(row => row.Mail.assetList));

        bool hasEquipmentReplacedMailBox = !Object.IsActive;
        if (hasEquipmentReplacedMailBox)
            DataManager.Instance.SaveNow();    // OnClosed isn't called then.
    }

    public void UpdateList()
    {
        list.Reposition();
        takeAllButton.IsEnabled = rows.Exists(row => row.Object.ActiveSelf);
    }

    /// <summary>Called when the window closes. Saves the game if the player has taken a reward out of a mail since the window was opened.</summary>
    public void OnClosed()
    {
        DataManager.Instance.userData.mailData.OnMailBoxClosed();
        if (!MustSaveOnClose)
            return;
        DataManager.Instance.SaveNow();
        MustSaveOnClose = false;
    }

    /// <summary>Adds new mails at the end of the list, so that no button moves away while the player wants to press it.</summary>
    protected override void OnFrame()
    {
        if (!World.EveryFrames(FramesBetweenChecks))
            return;
        foreach (MailRow row in rows)
            row.UpdateIfChanged();
        bool hasNewMail = DataManager.Instance.userData.GetMailList().Exists(mail => !addedMails.Contains(mail));
        if (hasNewMail)
            AddNewMails();
    }

    /// <summary>Adds a row for each new mail, in the order in which "claim all" takes their rewards.</summary>
    void AddNewMails()
    {
        IEnumerable<MailInfo> sortedMails = DataManager.Instance.userData.GetMailList()
            .OrderBy(mail => RewardRank.Get(mail, wantedItem));
        foreach (MailInfo mail in sortedMails)
        {
            bool wasAddedBefore = !addedMails.Add(mail);
            if (wasAddedBefore || HasUnknownItem(mail))
                continue;
            rows.Add(MailRow.Build(list.Content, this, mail));
        }
        list.IsLoading = false;
        UpdateList();
    }

    static bool HasUnknownItem(MailInfo mail) =>
        mail.assetList.Exists(asset => asset.assetType == eAssetType.Item && asset.itemID == eItemID.None);
}
